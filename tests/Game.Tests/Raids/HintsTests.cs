namespace Brindlefog.Tests;

public class HintsTests
{
    readonly HintsData data = new();
    readonly List<int?> shown = [];
    bool isNewcomer;

    [Fact]
    public void Every_second_loss_brings_the_next_hint_that_the_player_still_wants()
    {
        var hints = Create(interval: 2, chance: 1);
        Lose(hints, 6);
        Assert.Equal([10, 20, 30], shown);

        Assert.Equal(30, hints.CurrentHint!.Id);
        hints.CurrentHint.DontShowAgain = true;
        Lose(hints, 4);
        Assert.Equal([20, 10], shown[3..]);

        // The next start continues where this one ended.
        Lose(Create(interval: 1, chance: 1), 2);
        Assert.Equal([20, 10], shown[5..]);
    }

    [Fact]
    public void Who_wants_none_or_has_no_luck_is_left_to_the_shop()
    {
        var hints = Create(interval: 1, chance: 0);
        Lose(hints, 2);
        Assert.Equal([null, null], shown);

        // A newcomer gets advice in any case.
        isNewcomer = true;
        Lose(hints, 1);
        Assert.Equal(10, shown[^1]);
        isNewcomer = false;

        hints = Create(interval: 1, chance: 1);
        foreach (var record in data.Hints)
            record.DontShowAgain = true;
        Lose(hints, 1);
        Assert.Null(shown[^1]);
    }

    [Fact]
    public void Losses_during_the_tutorial_count_but_nobody_interrupts_it()
    {
        var hints = Create(interval: 3, chance: 1);
        hints.AllowShowHints = false;
        Lose(hints, 4);
        Assert.Empty(shown);
        hints.AllowShowHints = true;
        Lose(hints, 2);
        Assert.Equal([10], shown);
    }

    [Fact]
    public void After_a_loss_comes_the_hint_or_the_offer_and_then_the_screen_below()
    {
        var screens = new FakeViews();
        var hints = Create(interval: 1, chance: 1);
        var offer = new FakeViews.Shop();
        _ = new LoserUI.VM(hints, screens, () => offer);
        var below = screens.GetTop();
        hints.ShowNextHint();
        Assert.IsType<HintUI.VM>(screens.GetTop()).DontShowAgain();
        Assert.Equal((below, true), (screens.GetTop(), data.Hints[0].DontShowAgain));

        data.Hints.ForEach(record => record.DontShowAgain = true);
        hints.ShowNextHint();
        Assert.Equal(offer, screens.GetTop());
    }

    Hints Create(int interval, float chance)
    {
        var hints = new Hints(new() { Interval = interval, Chance = chance, Hints = [new() { Id = 10 }, new() { Id = 20 }, new() { Id = 30 }] }, data, new(5), isNewcomer: () => isNewcomer);
        hints.PropertyChanged += (_, change) =>
        {
            if (change.PropertyName == nameof(Hints.CurrentHint))
                shown.Add(hints.CurrentHint?.Id);
        };
        return hints;
    }

    static void Lose(Hints hints, int times)
    {
        for (var i = 0; i < times; i++)
            hints.ShowNextHint();
    }
}
