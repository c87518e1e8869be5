/*
 * Plays through the detail screen of a minion on a simulated stage, with the shipped configuration
 * and offline features. The constructor recruits the minion, fills the wallet and opens the
 * screen. The tests then find the real buttons through ButtonOf, press them with the mouse and let
 * stage time pass. Results are read from the minion, the currencies, the view stack or the nodes
 * on the stage, so input, view models and animations are covered together.
 */
namespace Brindlefog.Tests;

/// <summary>The screen of one minion, used only with the mouse.</summary>
public sealed class MinionScreenTests : IDisposable
{
    readonly TestStage stage = new() { DrawsFrames = false };
    readonly Views views;
    readonly Features features;
    readonly IAvatar minion;
    readonly AvatarDetailedView.VM details;

    public MinionScreenTests()
    {
        views = stage.Show(new Views());
        features = new(ShippedConfiguration.Shared, new SaveData(), FeatureDependencies.Offline(views));
        // These shards also recruit the minion, which is why it can be looked up in the next line.
        features.Avatars.GainSpecificShard(20, 110);
        minion = features.Avatars.AllAvatars.Single(avatar => avatar.ShardId == 20);
        features.Currencies.Set(new() { Gold = 200, Souls = 5000, Diamonds = 50 });
        details = new(features.Avatars, minion, features.Artefacts, new(features.Artefacts, features.Currencies, views), features.Currencies, views);
        views.NavigateTo(details);
        // Lets the screen open before a test clicks on it.
        stage.Wait(.3);
    }

    /// <summary>
    /// Goes from the screen to the features and then to the stage, the reverse of their creation,
    /// because the earlier ones use the later ones.
    /// </summary>
    public void Dispose()
    {
        details.Dispose();
        features.Dispose();
        stage.Dispose();
    }

    [Fact]
    public void A_held_upgrade_button_stops_without_gold_and_only_a_new_click_offers_a_conversion()
    {
        // The gold must run out before the tenth level, which costs souls, because a held button stops there anyway.
        features.Currencies.Gold = 7 * minion.SpeedUpgradeCosts.Gold;
        var speed = details.StatViewModel.SpeedUpgradeViewModel;
        stage.Press(ButtonOf(speed.UpgradeButtonViewModel));
        // The button stays pressed while stage time passes, until the wallet can't pay for the
        // next level.
        stage.WaitUntil(() => !features.Currencies.Has(minion.SpeedUpgradeCosts));
        // The button has to stay enabled although the price is too high, or the click below
        // couldn't offer the conversion.
        Assert.True(speed.UpgradeButtonViewModel is { IsTooExpensive: true, IsButtonEnabled: true });
        var level = minion.SpeedUpgradeLevel;
        Assert.InRange(level, 5, 20);

        // Nothing more happens while the button is held.
        stage.Wait(2);
        stage.Release();
        // Letting go of the long press must not count as the click that opens the popup.
        Assert.IsNotType<CurrencyConversionPopupUI.VM>(views.GetTop());
        stage.Click(ButtonOf(speed.UpgradeButtonViewModel));
        Assert.IsType<CurrencyConversionPopupUI.VM>(views.GetTop());
        views.CloseTop();
        features.Currencies.Gold = 1000;
        Assert.False(speed.UpgradeButtonViewModel.IsTooExpensive);
        stage.Wait(.3);
        // New gold alone must not resume the earlier press. Only the click below buys a level, and
        // exactly one.
        Assert.Equal(level, minion.SpeedUpgradeLevel);
        stage.Click(ButtonOf(speed.UpgradeButtonViewModel));
        Assert.Equal(level + 1, minion.SpeedUpgradeLevel);
    }

    [Fact]
    public void Every_speed_upgrade_changes_the_displayed_value()
    {
        var speed = details.StatViewModel.SpeedUpgradeViewModel;
        // The texts are rounded, so a step that is too small would show the same value twice. The
        // check runs before each upgrade, up to the last one possible.
        for (; !minion.MaxSpeedUpgradeLevelReached; minion.UpgradeSpeed(1))
            Assert.NotEqual(speed.ValueText, speed.NextValueText);
    }

    [Fact]
    public void The_minions_card_shows_an_alert_until_its_new_artefact_slot_is_unlocked()
    {
        // Fully evolved, so only a slot can raise the alert.
        minion.Evolve(2);
        var card = new AvatarTrainerSmallListItemView.VM(minion);
        Assert.False(card.IsAlertVisible);
        // Gains exactly the missing shards, so the alert has to appear as soon as the requirement
        // is met, not one shard later.
        minion.GainShards(minion.ShardRequirement - minion.Shards);
        Assert.True(card.IsAlertVisible);
        foreach (var slot in minion.ArtefactSlots)
            slot.Unlock();
        Assert.False(card.IsAlertVisible);
    }

    [Fact]
    public void Clicks_during_the_evolution_animation_do_not_evolve_the_minion_again()
    {
        var evolve = ButtonOf(details.CardViewModel.EvolutionButtonViewModel);
        stage.Click(evolve);
        // Clicks on the position instead of the button, so the mouse hits whatever the animation
        // has put there.
        stage.Click(evolve.CanvasCenter);
        stage.Wait(1);
        stage.Click(evolve.CanvasCenter);
        // The minion evolves at the start of the animation, and only the display lags behind.
        Assert.Equal(1, minion.EvolutionLevel);
        Assert.True(details.IsSpecialAlertVisible);

        // The animation can be left early, and isn't repeated.
        views.Hide(details);
        stage.Wait(.3);
        views.Show(details);
        stage.Wait(.3);
        stage.Click(evolve);
        stage.Wait(6);
        Assert.Equal(2, minion.EvolutionLevel);
        // A second figure would mean that the old one was left behind under the evolved one.
        Assert.Single(stage.Root.FindDescendants<DetailCardView>().Single().FindDescendants<FigureNode>());
    }

    [Fact]
    public void The_displayed_stats_change_only_at_the_end_of_the_evolution_animation()
    {
        // Searches the stage again on every call, so it reads the text shown at that moment. The
        // first number of the stat view is the health.
        string Health() => stage.Root.FindDescendants<DetailStatView>().Single().FindDescendants<CountingNumber>().First().Text;
        var before = Health();
        stage.Click(ButtonOf(details.CardViewModel.EvolutionButtonViewModel));
        // After 3 seconds the animation still runs, after 6 it is over.
        stage.Wait(3);
        Assert.Equal((1, before), (minion.EvolutionLevel, Health()));
        stage.Wait(3);
        Assert.NotEqual(before, Health());
    }

    [Fact]
    public void The_flying_star_of_an_evolution_is_gone_when_the_screen_is_opened_again()
    {
        stage.Click(ButtonOf(details.CardViewModel.EvolutionButtonViewModel));
        stage.WaitUntil(IsStarInTheAir);

        views.Hide(details);
        stage.Wait(1);
        views.Show(details);
        // Checked without waiting, so a star left over from the hidden screen couldn't land
        // unnoticed first.
        Assert.False(IsStarInTheAir());

        // The parent tells the flying star from other star icons on the screen.
        bool IsStarInTheAir() => stage.Root.FindDescendants<Icon>().Any(icon => icon is { IconName: "star", Parent: PortraitCard });
    }

    [Theory]
    [InlineData("evolution")]
    [InlineData("split")]
    [InlineData("slot")]
    public void Evolutions_splits_and_slots_cannot_be_bought_without_enough_shards(string step)
    {
        features.Avatars.GainSpecificShard(3, 6);
        var small = features.Avatars.AllAvatars.Single(avatar => avatar.ShardId == 3);
        var button = step switch
        {
            "evolution" => UpgradeButton.VM.ForAvatarEvolutionUpgrade(small, features.Currencies),
            "split" => UpgradeButton.VM.ForAvatarSplit(features.Avatars, small, features.Currencies),
            _ => UpgradeButton.VM.ForArtefactSlotUnlock(small.ArtefactSlots.First(), features.Currencies),
        };
        // Click is only tried if the button is disabled, and must then return false. An enabled
        // button fails the test at once.
        Assert.False(button.IsButtonEnabled || button.Click());
        Assert.Equal((200, 5000), (features.Currencies.Gold, features.Currencies.Souls));

        // The button was created before these shards arrived and has to notice them by itself.
        features.Avatars.GainSpecificShard(3, 300);
        (features.Currencies.Gold, features.Currencies.Souls) = (50_000, 50_000);
        Assert.True(button.IsButtonEnabled && button.Click());
        // The steps may cost different currencies, so the sum of both shows that something was
        // paid.
        Assert.True(features.Currencies.Gold + features.Currencies.Souls < 100_000);
    }

    /// <summary>
    /// Single throws if no active button or more than one has this view model, so a hidden button
    /// fails the test here.
    /// </summary>
    UpgradeButton ButtonOf(UpgradeButton.VM viewModel) =>
        stage.Root.FindDescendants<UpgradeButton>(onlyActive: true).Single(button => button.ViewModel == viewModel);
}
