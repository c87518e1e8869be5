/*
 * Checks callbacks that a node runs later, counted in frames or in seconds. The tests schedule
 * them on one host node, advance the stage by hand and compare the shared list of recorded calls,
 * so both order and number of entries matter.
 */
namespace Brindlefog.Tests;

public sealed class DelayedCallTests : IDisposable
{
    readonly TestStage stage = new();
    readonly Node host;
    readonly List<string> calls = [];

    public DelayedCallTests() => host = stage.Show(new Node());

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Delayed_calls_run_after_the_given_number_of_frames()
    {
        host.CallAfterNFrames(() => calls.Add("at once"), 0);
        host.CallAfterNFrames(calls.Add, "third frame", 3);
        host.CallAfterOneFrame(calls.Add, "next frame");
        Assert.Equal(["at once"], calls);
        stage.Step();
        Assert.Equal(["at once", "next frame"], calls);
        stage.Step();
        Assert.Equal(2, calls.Count);
        stage.Step();
        Assert.Equal("third frame", calls[2]);
    }

    [Fact]
    public void Repeated_calls_stop_when_their_condition_is_met_or_their_node_is_deactivated()
    {
        host.CallUntil(() => calls.Count >= 2, .5f, () => calls.Add("until"));
        // The condition holds from the start, so even the immediate call is skipped.
        host.CallUntil(() => true, .5f, () => calls.Add("never"), callImmediately: true);
        stage.Wait(2);
        Assert.Equal(["until", "until"], calls);

        host.CallRepeatedly(.5f, () => calls.Add("game"), callImmediately: true);
        host.CallRepeatedlyRealtime(.5f, () => calls.Add("real"));
        stage.Loop.TimeScale = 0;
        // At time scale 0 only the realtime call comes due; "game" stems from its immediate call.
        stage.Wait(.6);
        Assert.Equal(["game", "real"], calls[2..]);
        stage.Loop.TimeScale = 1;
        host.Active = false;
        // Reactivating the node revives neither this call nor the earlier ones, so the count stays
        // at 4.
        host.CallRepeatedly(.5f, () => calls.Add("asleep"), callImmediately: true);
        stage.Wait(2);
        host.Active = true;
        stage.Wait(2);
        Assert.Equal(4, calls.Count);
    }
}
