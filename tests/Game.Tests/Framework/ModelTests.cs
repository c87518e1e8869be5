namespace Brindlefog.Tests;

public class ModelTests
{
    [Fact]
    public void A_change_reaches_the_handler_of_its_name_after_the_value_is_stored()
    {
        var purse = new Purse();
        var seen = new List<string>();
        var binding = new PropertyBinding(change => seen.Add("other " + change!.PropertyName))
            .Register(nameof(Purse.Gold), change => seen.Add($"gold {change.OldValue<int>()} > {change.NewValue<int>()}, now {change.Sender<Purse>().Gold}"))
            .Bind(purse).Bind(purse);

        purse.Gold = 5;
        purse.Gold = 5;
        purse.Owner = "Tonka";
        binding.Clear();
        purse.Gold = 6;
        binding.Free(purse);
        purse.Gold = 7;

        Assert.Equal(["gold 0 > 5, now 5", "other Owner", "other Gold"], seen);
    }

    [Fact]
    public void An_empty_reference_set_to_nothing_again_still_tells()
    {
        var purse = new Purse();
        var changes = 0;
        purse.PropertyChanged += (_, _) => changes++;
        purse.Owner = null;
        purse.Owner = "a" + 1;
        purse.Owner = "a1";
        Assert.Equal(2, changes);
    }

    [Fact]
    public void Without_a_listener_nothing_is_built()
    {
        var purse = new Purse();
        purse.Gold = 1;
        Assert.Equal(0, Garbage.LeftBy(() =>
        {
            for (var gold = 0; gold < 100; gold++)
                purse.Gold = gold;
        }));
    }

    [Fact]
    public void Handlers_that_come_and_go_during_a_change_count_from_the_next_one()
    {
        var purse = new Purse();
        var seen = new List<string>();
        void Late(object sender, PropertyChange change) => seen.Add("late");
        void Once(object sender, PropertyChange change)
        {
            seen.Add("once");
            purse.PropertyChanged -= Once;
            purse.PropertyChanged += Late;
        }
        purse.PropertyChanged += Once;
        purse.PropertyChanged += (_, _) => seen.Add("always");

        purse.Gold = 1;
        purse.Gold = 2;

        Assert.Equal(["once", "always", "always", "late"], seen);
    }

    [Fact]
    public void Disposing_twice_cleans_up_once()
    {
        var purse = new Purse();
        var names = new List<string>();
        purse.PropertyChanged += (_, change) => names.Add(change.PropertyName);
        purse.Dispose();
        purse.Dispose();
        Assert.Equal((1, "IsDisposed"), (purse.CleanUps, Assert.Single(names)));
    }

    sealed class Purse : Model
    {
        int gold;
        string? owner;

        public int Gold { get => gold; set => setProperty(ref gold, value, nameof(Gold)); }

        public string? Owner { get => owner; set => setProperty(ref owner, value, nameof(Owner)); }

        public int CleanUps { get; private set; }

        protected override void onDispose() => CleanUps++;
    }
}
