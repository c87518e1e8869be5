/*
 * Checks how a Model reports changes of its properties, through PropertyChanged, PropertyBinding
 * and observe, and what disposal does to those reports. Purse is the model that changes: its
 * setters pass through setProperty, which stores the value and raises the event. Label and
 * ObservesNothing are models that observe a purse. Most tests collect the reports in a list, so
 * that both their order and their number count.
 */
namespace Brindlefog.Tests;

public class ModelTests
{
    [Fact]
    public void A_change_is_reported_to_the_handler_of_its_property_after_the_value_was_stored()
    {
        var purse = new Purse();
        var events = new List<string>();
        // The handler given to the constructor receives the changes of properties that have no
        // registered handler. Binding the same purse twice must not report a change twice.
        var binding = new PropertyBinding(change => events.Add("other " + change!.PropertyName))
            .Register(
                nameof(Purse.Gold),
                change => events.Add($"gold {change.OldValue<int>()} > {change.NewValue<int>()}, now {change.Sender<Purse>().Gold}"))
            .Bind(purse).Bind(purse);

        purse.Gold = 5;
        // An equal value raises no event.
        purse.Gold = 5;
        purse.Owner = "Tonka";
        // Removes the registered handlers but keeps the purse bound, so the next change of Gold
        // goes to the general handler.
        binding.Clear();
        purse.Gold = 6;
        // Ends the binding, so the change to 7 is not reported.
        binding.Free(purse);
        purse.Gold = 7;

        Assert.Equal(["gold 0 > 5, now 5", "other Owner", "other Gold"], events);
    }

    [Fact]
    public void Setting_a_null_reference_to_null_again_still_raises_PropertyChanged()
    {
        var purse = new Purse();
        var changes = 0;
        purse.PropertyChanged += (_, _) => changes++;
        purse.Owner = null;
        // The concatenation happens at run time and gives a different object than the literal "a1"
        // below, so only a comparison by content can find them equal.
        purse.Owner = "a" + 1;
        // An equal text is no change, even if it is another object.
        purse.Owner = "a1";
        // One for null to null, one for null to "a1".
        Assert.Equal(2, changes);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Repeated_property_changes_allocate_no_memory(bool hasSubscriber)
    {
        var purse = new Purse();
        var sum = 0;
        if (hasSubscriber)
            purse.PropertyChanged += (_, change) => sum += ((VMPropertyChangedEventArgs)change).NewValue<int>();
        // A first change outside the measurement, so that one-time allocations don't count. It
        // also makes the first value of the loop, 0, a real change.
        purse.Gold = 1;
        Assert.Equal(0, Allocations.Measure(() =>
        {
            for (var gold = 0; gold < 100; gold++)
                purse.Gold = gold;
        }));
    }

    [Fact]
    public void A_nested_change_does_not_alter_the_event_arguments_of_the_outer_one()
    {
        var purse = new Purse();
        var events = new List<string>();
        object?[]? arguments = null;
        purse.PropertyChanged += (_, change) =>
        {
            // Setting Gold to 1 raises 0 > 1, whose handler raises 1 > 2, whose handler raises 2 >
            // 3. The innermost one finishes first, so the events are listed in reverse. Each outer
            // call reads its arguments only after the nested change and would show wrong numbers
            // if they had been overwritten.
            var goldChange = (VMPropertyChangedEventArgs)change;
            if (goldChange.NewValue<int>() < 3)
                purse.Gold++;
            // Filled by the innermost event, as that one gets here first, and checked after the
            // outer ones have ended. The array holds the sender, the new value and the old value.
            arguments ??= goldChange.Obj;
            events.Add($"{goldChange.OldValue<int>()} > {goldChange.NewValue<int>()}");
        };
        purse.Gold = 1;
        Assert.Equal(["2 > 3", "1 > 2", "0 > 1"], events);
        Assert.Equal([purse, 3, 2], arguments!);
    }

    [Fact]
    public void An_exception_in_one_subscriber_does_not_stop_the_others()
    {
        // Collects the exception in Failures instead of letting it fail the test.
        using var stage = new TestStage { KeepsFailures = true };
        var purse = new Purse();
        var gold = 0;
        purse.PropertyChanged += (_, _) => throw new InvalidOperationException("No picture of gold.");
        purse.PropertyChanged += (_, _) => gold = purse.Gold;
        purse.Gold = 5;
        Assert.Equal((5, 1), (gold, stage.Failures.Count));
    }

    [Fact]
    public void A_model_observes_another_until_it_is_disposed()
    {
        var purse = new Purse { Gold = 3 };
        // The lambda runs once right away, which gives the text before any change.
        var label = new Label(purse);
        Assert.Equal("3 of nobody", label.Text);
        purse.Owner = "Tonka";
        Assert.Equal("3 of Tonka", label.Text);
        label.Dispose();
        purse.Gold = 4;
        Assert.Equal("3 of Tonka", label.Text);
        Assert.Throws<ArgumentException>(() => new ObservesNothing(purse));
    }

    [Fact]
    public void Handlers_added_or_removed_during_an_event_take_effect_with_the_next_event()
    {
        var purse = new Purse();
        var events = new List<string>();
        void Late(object sender, PropertyChange change) => events.Add("late");
        // The first event still goes to the handlers present when it was raised: Once and the
        // lambda, but not Late. The second goes to the lambda and then to Late, which was added
        // last.
        void Once(object sender, PropertyChange change)
        {
            events.Add("once");
            purse.PropertyChanged -= Once;
            purse.PropertyChanged += Late;
        }
        purse.PropertyChanged += Once;
        purse.PropertyChanged += (_, _) => events.Add("always");

        purse.Gold = 1;
        purse.Gold = 2;

        Assert.Equal(["once", "always", "always", "late"], events);
    }

    [Fact]
    public void Disposing_twice_cleans_up_once()
    {
        var purse = new Purse();
        var names = new List<string>();
        purse.PropertyChanged += (_, change) => names.Add(change.PropertyName);
        purse.Dispose();
        purse.Dispose();
        // Disposing raises PropertyChanged for IsDisposed, and the second call neither raises it
        // again nor cleans up again.
        Assert.Equal((1, "IsDisposed"), (purse.CleanUps, Assert.Single(names)));
    }

    sealed class Purse : Model
    {
        public int Gold { get; set => setProperty(ref field, value); }

        public string? Owner { get; set => setProperty(ref field, value); }

        public int CleanUps { get; private set; }

        protected override void onDispose() => CleanUps++;
    }

    sealed class Label : Model
    {
        /// <summary>
        /// The properties are read through the parameter of the lambda, and a change of Gold or
        /// Owner runs it again until the label is disposed.
        /// </summary>
        public Label(Purse purse) => observe(purse, its => Text = $"{its.Gold} of {its.Owner ?? "nobody"}");

        public string Text { get; private set; } = "";
    }

    /// <summary>Reads no property that could change.</summary>
    sealed class ObservesNothing : Model
    {
        /// <summary>
        /// Uses the parameter without reading a property from it, which observe rejects with an
        /// ArgumentException.
        /// </summary>
        public ObservesNothing(Purse purse) => observe(purse, its => GC.KeepAlive(its));
    }
}
