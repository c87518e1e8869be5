/*
 * Keeps a response's status, parsed body, raw text and message together.
 */
using System.Text.Json;

namespace ServerLoad;

public sealed record Reply(int Status, JsonElement Body, string Text, HttpResponseMessage Message);
