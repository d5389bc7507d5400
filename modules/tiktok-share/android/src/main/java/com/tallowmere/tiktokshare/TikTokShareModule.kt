package com.tallowmere.tiktokshare

import android.content.Intent
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

private const val TIKTOK = "com.zhiliaoapp.musically"

/** Opens the TikTok app, where the member finds the post's media in the photo library. */
class TikTokShareModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("TikTokShare")

    // False when the app is not installed.
    AsyncFunction("shareOnTikTok") {
      val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
      val intent = context.packageManager.getLaunchIntentForPackage(TIKTOK)
        ?: return@AsyncFunction false
      context.startActivity(intent.addFlags(Intent.FLAG_ACTIVITY_NEW_TASK))
      true
    }
  }
}
