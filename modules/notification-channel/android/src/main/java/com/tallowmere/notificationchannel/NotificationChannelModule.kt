package com.tallowmere.notificationchannel

import android.app.NotificationChannel
import android.app.NotificationManager
import android.content.Context
import android.os.Build
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** The same as in firebase.json, from where messages that name no channel take it. */
private const val ID = "team"

/**
 * Android shows notifications without a channel of their own as "Miscellaneous", and never as a banner. Each start gives
 * the channel its name in the member's language; how loud it is, only the member can change after the first time.
 */
class NotificationChannelModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("NotificationChannel")

    OnCreate { appContext.reactContext?.let(::createChannel) }
  }
}

private fun createChannel(context: Context) {
  if (Build.VERSION.SDK_INT < Build.VERSION_CODES.O) return
  val name = context.getString(R.string.notification_channel_team)
  val channel = NotificationChannel(ID, name, NotificationManager.IMPORTANCE_HIGH)
  context.getSystemService(NotificationManager::class.java).createNotificationChannel(channel)
}
