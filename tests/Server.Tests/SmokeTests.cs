/*
 * Passes whenever the test runner itself works, without touching the server.
 */
namespace Brindlefog.Server.Tests;
public class SmokeTests { [Fact] public void Runs() => Assert.Equal(4, 2 + 2); }
