package com.tallowmere.tiktokshare

import android.content.Intent
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

// In Japan and other parts of Asia it is another app.
private val TIKTOK = listOf("com.zhiliaoapp.musically", "com.ss.android.ugc.trill")

/** Opens the TikTok app, where the member finds the post's media in the photo library. */
class TikTokShareModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("TikTokShare")

    // False when the app is not installed.
    AsyncFunction("shareOnTikTok") {
      val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
      val intent = TIKTOK.firstNotNullOfOrNull(context.packageManager::getLaunchIntentForPackage)
        ?: return@AsyncFunction false
      context.startActivity(intent.addFlags(Intent.FLAG_ACTIVITY_NEW_TASK))
      true
    }
  }
}
