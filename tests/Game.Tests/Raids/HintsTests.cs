/*
 * Checks when a defeat shows a hint, which hint comes next and when a shop offer takes its place.
 * Create builds hints that record each change of the current hint in a list, with null for a shop
 * offer, and Lose reports defeats. Hints made in the same test share one data object, which is how
 * a restart is simulated.
 */
namespace Brindlefog.Tests;

public class HintsTests
{
    readonly HintsData data = new();
    readonly List<int?> shown = [];
    bool isNewcomer;

    [Fact]
    public void Every_second_defeat_shows_the_next_hint_that_is_not_switched_off()
    {
        var hints = Create(interval: 2, chance: 1);
        Lose(hints, 6);
        // With an interval of 2, defeats 2, 4 and 6 show a hint.
        Assert.Equal([10, 20, 30], shown);

        Assert.Equal(30, hints.CurrentHint!.Id);
        hints.CurrentHint.DontShowAgain = true;
        Lose(hints, 4);
        // 20 comes before 10, which fits a running count over the two hints left: 3 mod 2 = 1,
        // then 4 mod 2 = 0.
        Assert.Equal([20, 10], shown[3..]);

        // After a restart the hints continue where they stopped.
        Lose(Create(interval: 1, chance: 1), 2);
        Assert.Equal([20, 10], shown[5..]);
    }

    [Fact]
    public void A_defeat_leads_to_a_shop_offer_if_no_hint_is_drawn_or_all_hints_are_switched_off()
    {
        var hints = Create(interval: 1, chance: 0);
        Lose(hints, 2);
        // The change is reported even though the value stays null, since listeners open the shop
        // offer on it.
        Assert.Equal([null, null], shown);

        // A newcomer always gets a hint.
        isNewcomer = true;
        Lose(hints, 1);
        Assert.Equal(10, shown[^1]);
        isNewcomer = false;

        hints = Create(interval: 1, chance: 1);
        foreach (var hint in data.Hints)
            hint.DontShowAgain = true;
        Lose(hints, 1);
        Assert.Null(shown[^1]);
    }

    [Fact]
    public void Defeats_during_the_tutorial_are_counted_but_show_no_hint()
    {
        var hints = Create(interval: 3, chance: 1);
        hints.AllowShowHints = false;
        Lose(hints, 4);
        Assert.Empty(shown);
        hints.AllowShowHints = true;
        Lose(hints, 2);
        // The fourth to sixth defeats complete the second interval of 3. Without the four from the
        // tutorial, two defeats would show nothing.
        Assert.Equal([10], shown);
    }

    [Fact]
    public void After_a_defeat_the_hint_or_the_shop_offer_opens_above_the_current_screen()
    {
        var views = new FakeViews();
        var hints = Create(interval: 1, chance: 1);
        var offer = new FakeViews.Shop();
        // Nothing keeps the view model here: it works by listening to the hints.
        _ = new LoserUI.VM(hints, views, () => offer);
        var previousScreen = views.GetTop();
        hints.ShowNextHint();
        Assert.IsType<HintUI.VM>(views.GetTop()).DontShowAgain();
        Assert.Equal((previousScreen, true), (views.GetTop(), data.Hints[0].DontShowAgain));

        data.Hints.ForEach(hint => hint.DontShowAgain = true);
        hints.ShowNextHint();
        Assert.Equal(offer, views.GetTop());
    }

    Hints Create(int interval, float chance)
    {
        var config = new HintsConfig { Interval = interval, Chance = chance, Hints = [new() { Id = 10 }, new() { Id = 20 }, new() { Id = 30 }] };
        var hints = new Hints(config, data, new(5), isNewcomer: () => isNewcomer);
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
