package network.vantorel.sites;

import android.Manifest;
import android.app.Activity;
import android.app.AlertDialog;
import android.content.Context;
import android.content.pm.PackageManager;
import android.content.res.Configuration;
import android.graphics.Bitmap;
import android.graphics.Color;
import android.net.Uri;
import android.os.Message;
import android.view.Gravity;
import android.view.View;
import android.view.ViewGroup;
import android.view.ViewGroup.LayoutParams;
import android.webkit.ConsoleMessage;
import android.webkit.GeolocationPermissions;
import android.webkit.PermissionRequest;
import android.webkit.ValueCallback;
import android.webkit.WebChromeClient;
import android.webkit.WebView;
import android.widget.FrameLayout;
import android.widget.TextView;
import androidx.activity.ComponentActivity;
import androidx.activity.OnBackPressedCallback;
import com.facebook.react.ReactPackage;
import com.facebook.react.bridge.NativeModule;
import com.facebook.react.bridge.ReactApplicationContext;
import com.facebook.react.uimanager.ThemedReactContext;
import com.facebook.react.uimanager.ViewManager;
import com.reactnativecommunity.webview.RNCWebView;
import com.reactnativecommunity.webview.RNCWebViewManager;
import com.reactnativecommunity.webview.RNCWebViewManagerImpl;
import com.reactnativecommunity.webview.RNCWebViewWrapper;
import java.util.Arrays;
import java.util.Collections;
import java.util.List;

/**
 * Web views that ask the user before a site may use the camera. The library's web views allow every site to use it once the app
 * has the permission, which the app asks for to scan QR codes. They also differ while a page is in full screen: "back" only
 * leaves full screen, and the page's host is shown.
 */
public class SiteViews implements ReactPackage {
  @Override
  public List<NativeModule> createNativeModules(ReactApplicationContext context) {
    return Collections.emptyList();
  }

  @Override
  public List<ViewManager> createViewManagers(ReactApplicationContext context) {
    return Collections.singletonList(new Manager());
  }

  /** Replaces the library's view manager: of two with the same name, React Native uses the later one. */
  private static class Manager extends RNCWebViewManager {
    @Override
    protected RNCWebViewWrapper createViewInstance(ThemedReactContext context) {
      return new RNCWebViewManagerImpl(true).createViewInstance(context, new Site(context));
    }
  }

  private static class Site extends RNCWebView {
    private WebChromeClient client;

    Site(ThemedReactContext context) {
      super(context);
    }

    @Override
    public void setWebChromeClient(WebChromeClient client) {
      // The library also sets up its client in this method, so call it before wrapping the client.
      super.setWebChromeClient(client);
      this.client = client;
      if (client != null) super.setWebChromeClient(new Client(client, this));
    }

    @Override
    public WebChromeClient getWebChromeClient() {
      return client;
    }
  }

  /** Wraps the library's `WebChromeClient`, and forwards every callback that the library handles. */
  private static class Client extends WebChromeClient {
    private final WebChromeClient client;
    private final Site site;
    private final ThemedReactContext context;
    private OnBackPressedCallback back;

    Client(WebChromeClient client, Site site) {
      this.client = client;
      this.site = site;
      this.context = site.getThemedReactContext();
    }

    @Override
    public void onPermissionRequest(PermissionRequest request) {
      if (!Arrays.asList(request.getResources()).contains(PermissionRequest.RESOURCE_VIDEO_CAPTURE)) {
        client.onPermissionRequest(request);
        return;
      }
      Activity activity = context.getCurrentActivity();
      if (activity == null || activity.isFinishing()) {
        request.deny();
        return;
      }
      new AlertDialog.Builder(activity)
          .setTitle(request.getOrigin().getHost())
          .setMessage(nameOfCamera(activity.getPackageManager()))
          .setPositiveButton(android.R.string.ok, (dialog, button) -> client.onPermissionRequest(request))
          .setNegativeButton(android.R.string.cancel, (dialog, button) -> request.deny())
          .setOnCancelListener(dialog -> request.deny())
          .show();
    }

    /** The system's name for the camera permission, such as "take pictures and videos", in the user's language. */
    private static CharSequence nameOfCamera(PackageManager system) {
      try {
        return system.getPermissionInfo(Manifest.permission.CAMERA, 0).loadLabel(system);
      } catch (PackageManager.NameNotFoundException missing) {
        return Manifest.permission.CAMERA;
      }
    }

    @Override
    public boolean onCreateWindow(WebView view, boolean isDialog, boolean isUserGesture, Message result) {
      return client.onCreateWindow(view, isDialog, isUserGesture, result);
    }

    @Override
    public boolean onConsoleMessage(ConsoleMessage message) {
      return client.onConsoleMessage(message);
    }

    @Override
    public void onProgressChanged(WebView view, int progress) {
      client.onProgressChanged(view, progress);
    }

    @Override
    public void onGeolocationPermissionsShowPrompt(String origin, GeolocationPermissions.Callback callback) {
      client.onGeolocationPermissionsShowPrompt(origin, callback);
    }

    @Override
    public boolean onShowFileChooser(WebView view, ValueCallback<Uri[]> callback, FileChooserParams params) {
      return client.onShowFileChooser(view, callback, params);
    }

    @Override
    public Bitmap getDefaultVideoPoster() {
      return client.getDefaultVideoPoster();
    }

    @Override
    public void onShowCustomView(View view, CustomViewCallback callback) {
      client.onShowCustomView(view, callback);
      // If full screen is not allowed, the library shows nothing but does not tell the page. So tell it here.
      if (view.getParent() == null) {
        callback.onCustomViewHidden();
        return;
      }
      showHost(view);
      if (back != null || !(context.getCurrentActivity() instanceof ComponentActivity)) return;
      back =
          new OnBackPressedCallback(true) {
            @Override
            public void handleOnBackPressed() {
              onHideCustomView();
            }
          };
      ((ComponentActivity) context.getCurrentActivity()).getOnBackPressedDispatcher().addCallback(back);
    }

    /**
     * Shows the host above a page in full screen. Otherwise a site could imitate this app there, and ask for the secret phrase.
     */
    private void showHost(View page) {
      String address = site.getUrl();
      boolean isOfApp = address == null || address.equals("about:blank"); // A video player that the app has embedded in an article.
      if (isOfApp || !(page.getParent() instanceof ViewGroup)) return;
      ViewGroup screen = (ViewGroup) page.getParent();
      String host = Uri.parse(address.replaceFirst("^blob:", "")).getHost(); // A blob URL contains the site's own URL.
      HostBar bar = new HostBar(context, host == null ? address : host);
      screen.addView(bar, new FrameLayout.LayoutParams(LayoutParams.MATCH_PARENT, LayoutParams.WRAP_CONTENT, Gravity.TOP));
      page.addOnAttachStateChangeListener(
          new View.OnAttachStateChangeListener() {
            @Override
            public void onViewAttachedToWindow(View attached) {}

            @Override
            public void onViewDetachedFromWindow(View detached) {
              screen.post(() -> screen.removeView(bar));
            }
          });
    }

    @Override
    public void onHideCustomView() {
      if (back != null) back.remove();
      back = null;
      client.onHideCustomView();
    }
  }

  /**
   * Shows the host of a page in full screen, above its content. Only visible in portrait: the app is in portrait too, so a page
   * can only imitate it there. In portrait, a video leaves the top of the screen free.
   */
  private static class HostBar extends TextView {
    HostBar(Context context, String host) {
      super(context);
      int room = Math.round(12 * context.getResources().getDisplayMetrics().density);
      setPadding(room, 3 * room, room, room); // Keeps the text below the front camera.
      setGravity(Gravity.CENTER);
      setTextColor(Color.WHITE);
      setBackgroundColor(Color.BLACK);
      setText(host);
      onConfigurationChanged(context.getResources().getConfiguration());
    }

    @Override
    protected void onConfigurationChanged(Configuration phone) {
      super.onConfigurationChanged(phone);
      setVisibility(phone.orientation == Configuration.ORIENTATION_LANDSCAPE ? GONE : VISIBLE);
    }
  }
}
