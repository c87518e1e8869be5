/*
 * Keeps an HTTP response message together with its status, JSON and text.
 */
using System.Text.Json;

namespace Server.Tests;

sealed record Reply(int Status, JsonElement Body, string Text, HttpResponseMessage Message);
