/*
 * Checks when the player is asked for a rating and what the answer leads to. `CreateRating` builds
 * a `Rating` on the shared `data`, clock and views, so a second one behaves like the game after a
 * restart. `IsAskedAfter` tracks a statistic, lets the loop run and reports whether the question
 * is on top. Opened pages are only collected in `openedPages`.
 */
namespace Brindlefog.Tests;

public sealed class RatingTests : IDisposable
{
    readonly MainLoop loop = new();
    readonly ManualClock clock = new();
    readonly FakeViews views = new();
    readonly RatingData data = new();
    readonly List<string> openedPages = [];
    readonly TolvanConfigManager pages =
        new(TolvanConfig.At("https://brindlefog.test") with { StorePage = "https://store.test", Support = "https://help.test" }, new());
    /// <summary>
    /// Read through a function on each check, so a test can change it after the `Rating` was
    /// created.
    /// </summary>
    bool isTutorialComplete = true;

    public void Dispose() => loop.Dispose();

    [Fact]
    public void Players_are_asked_for_a_rating_after_a_success_but_not_again_within_ten_minutes()
    {
        var rating = CreateRating();
        isTutorialComplete = false;
        Assert.False(IsAskedAfter(rating, StatisticType.UpgradeMinion));
        isTutorialComplete = true;
        // A won raid battle is no occasion to ask, although the tutorial is complete by now.
        Assert.False(IsAskedAfter(rating, StatisticType.WonMainRaidBattle));
        Assert.True(IsAskedAfter(rating, StatisticType.UpgradeMinion));
        // After exactly 600 seconds it is still too early; one second more is enough.
        clock.Advance(TimeSpan.FromSeconds(600));
        Assert.False(IsAskedAfter(rating, StatisticType.CollectResetSoul));
        clock.Advance(TimeSpan.FromSeconds(1));
        Assert.True(IsAskedAfter(rating, StatisticType.CollectResetSoul));
        Question.RateNever();
        // The refusal is kept in `data`, so a new `Rating` respects it too.
        Assert.False(IsAskedAfter(CreateRating(), StatisticType.UpgradeMinion));
    }

    [Fact]
    public void The_rating_question_waits_until_the_player_is_back_on_the_map()
    {
        var rating = CreateRating();
        var fight = new FakeViews.Fight();
        views.NavigateTo(fight);
        // The success comes during a fight. It is remembered, and the question appears after the
        // return to the map without another success.
        Assert.False(IsAskedAfter(rating, StatisticType.WonPVPBattle));
        clock.Advance(TimeSpan.FromHours(1));
        Assert.False(IsAskedAfter(rating, StatisticType.UpgradeMinion));
        views.NavigateBack(fight);
        Wait();
        Question.RateNever();
        // Two successes were tracked during the fight, but no second question may follow the
        // answer.
        Wait();
        Assert.IsType<FakeViews.Map>(views.GetTop());
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)]
    public void Good_ratings_open_the_store_page_and_bad_ones_open_the_feedback_page(int stars, bool isGood)
    {
        Assert.True(IsAskedAfter(CreateRating(), StatisticType.WonPVPBattle));
        // Confirming without stars does nothing. Choosing stars alone stores nothing either; only
        // both together save the rating and open a page.
        Question.ConfirmRate();
        Assert.Empty(openedPages);
        Question.Rate(stars);
        Assert.Equal(0, data.GivenRating);
        Question.ConfirmRate();
        Assert.Equal([isGood ? pages.MarketUrl : pages.FeedBackUrl], openedPages);
        Assert.Equal(stars, data.GivenRating);
        Assert.IsType<FakeViews.Map>(views.GetTop());
        Assert.False(IsAskedAfter(CreateRating(), StatisticType.UpgradeMinion));
    }

    RatingPopupUI.VM Question => Assert.IsType<RatingPopupUI.VM>(views.GetTop());

    Rating CreateRating() => new(new(), data, views, () => clock.Now, () => isTutorialComplete, () => views.GetTop() is FakeViews.Map, pages, openedPages.Add);

    bool IsAskedAfter(Rating rating, StatisticType statistic)
    {
        // Closes a question that is still open, so that a true result means a new one.
        if (views.GetTop() is RatingPopupUI.VM question)
            question.Close();
        rating.Track(statistic, 1);
        Wait();
        return views.GetTop() is RatingPopupUI.VM;
    }

    void Wait()
    {
        // Runs 5 seconds of loop time. The clock for the ten minutes does not move.
        for (var frame = 0; frame < 50; frame++)
            loop.Advance(.1);
    }
}
