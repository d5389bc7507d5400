package com.tallowmere.sendonce

import com.facebook.react.modules.network.NetworkingModule
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import okhttp3.Interceptor
import okhttp3.RequestBody
import okhttp3.Response
import okio.BufferedSink

/**
 * When a connection breaks before the answer, Android's HTTP client sends the request again by itself. A reply that
 * had arrived would then reach the customer twice. With this, it repeats only requests without a body.
 */
class SendOnceModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("SendOnce")

    OnCreate {
      NetworkingModule.setCustomClientBuilder { client -> client.addInterceptor(SendOnceInterceptor) }
    }
  }
}

private object SendOnceInterceptor : Interceptor {
  override fun intercept(chain: Interceptor.Chain): Response {
    val request = chain.request()
    val body = request.body ?: return chain.proceed(request)
    return chain.proceed(request.newBuilder().method(request.method, OneShotBody(body)).build())
  }
}

private class OneShotBody(private val body: RequestBody) : RequestBody() {
  override fun contentType() = body.contentType()
  override fun contentLength() = body.contentLength()
  override fun writeTo(sink: BufferedSink) = body.writeTo(sink)
  override fun isOneShot() = true
}
