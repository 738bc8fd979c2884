package network.vantorel.keys;

import android.os.Build;
import android.security.keystore.KeyGenParameterSpec;
import android.security.keystore.KeyProperties;
import com.facebook.react.ReactPackage;
import com.facebook.react.bridge.NativeModule;
import com.facebook.react.bridge.Promise;
import com.facebook.react.bridge.ReactApplicationContext;
import com.facebook.react.bridge.ReactContextBaseJavaModule;
import com.facebook.react.bridge.ReactMethod;
import com.facebook.react.uimanager.ViewManager;
import java.security.KeyPairGenerator;
import java.util.Collections;
import java.util.List;

/**
 * Creates keys that only biometrics unlock, and that are lost when another finger or face is enrolled. The keys that
 * react-native-keychain creates accept the phone's PIN too: for some seconds after the phone was unlocked by PIN, they work
 * without any prompt. The library uses an existing key with the name of the entry, so this module creates that key first.
 */
public class OwnerKeys implements ReactPackage {
  @Override
  public List<NativeModule> createNativeModules(ReactApplicationContext context) {
    return Collections.singletonList(new Maker(context));
  }

  @Override
  public List<ViewManager> createViewManagers(ReactApplicationContext context) {
    return Collections.emptyList();
  }

  public static class Maker extends ReactContextBaseJavaModule {
    /** How long the key stays unlocked. The library decrypts user and password one after the other, after a single prompt. */
    private static final int OPEN_SECONDS = 5;

    Maker(ReactApplicationContext context) {
      super(context);
    }

    @Override
    public String getName() {
      return "OwnerKeys";
    }

    /**
     * Replaces an existing key of this name. Rejects when no finger or face is enrolled. Does nothing before Android 11, which
     * has no such keys: there the library creates its own.
     */
    @ReactMethod
    public void make(String name, Promise promise) {
      // Creating a key can take seconds, and would block the other native modules on this thread.
      new Thread(
              () -> {
                try {
                  generate(name);
                  promise.resolve(null);
                } catch (Exception failure) {
                  promise.reject(failure);
                }
              })
          .start();
    }

    private static void generate(String name) throws Exception {
      if (Build.VERSION.SDK_INT < Build.VERSION_CODES.R) return;
      KeyPairGenerator generator = KeyPairGenerator.getInstance(KeyProperties.KEY_ALGORITHM_RSA, "AndroidKeyStore");
      generator.initialize(
          new KeyGenParameterSpec.Builder(name, KeyProperties.PURPOSE_ENCRYPT | KeyProperties.PURPOSE_DECRYPT)
              .setKeySize(2048)
              .setBlockModes(KeyProperties.BLOCK_MODE_ECB)
              .setEncryptionPaddings(KeyProperties.ENCRYPTION_PADDING_RSA_PKCS1)
              .setUserAuthenticationRequired(true)
              .setUserAuthenticationParameters(OPEN_SECONDS, KeyProperties.AUTH_BIOMETRIC_STRONG)
              .setInvalidatedByBiometricEnrollment(true)
              .build());
      generator.generateKeyPair();
    }
  }
}
