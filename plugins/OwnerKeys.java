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
 * Keys that obey a finger or a face alone, and are lost when another one is enrolled. Those that the keychain's library makes also obey
 * the phone's PIN: for some seconds after the phone was unlocked by it, they open without a question. The library takes the key that it
 * finds under the name of an entry.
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
    /** The entry is read in two pieces after one look at the finger. */
    private static final int OPEN_SECONDS = 5;

    Maker(ReactApplicationContext context) {
      super(context);
    }

    @Override
    public String getName() {
      return "OwnerKeys";
    }

    /**
     * Takes the place of a key that has the name. Fails where no finger or face is enrolled. Before Android 11 there are no such keys: the
     * library makes its own.
     */
    @ReactMethod
    public void make(String name, Promise promise) {
      // It may take seconds, and other modules wait for this thread.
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
