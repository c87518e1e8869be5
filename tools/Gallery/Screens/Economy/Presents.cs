/*
 * Puts single rewards on the screen, wrapped or opened. Present.Create shows the home screen, lets
 * the subclass queue its reward through Give, and then updates the rewards once. Entries that show
 * a turned card press it in Use, and their ScreenshotDelay picks the moment of the animation to
 * capture. ArtefactOfManyTalents goes another way: it builds the view model of its reward itself
 * and queues nothing.
 */
namespace Gallery;

/// <summary>A reward that has just been offered on the map.</summary>
abstract class Present() : Entry("Presents")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        var screen = shell.Show(shell.Home());
        // Give must come before Update, which would otherwise find no reward of this entry in the
        // queue.
        Give(shell.Features.Rewards);
        shell.Features.Rewards.Update();
        return screen;
    }

    /// <summary>
    /// Queues the reward of the entry. Present.Create calls it once, when the home screen is
    /// already up.
    /// </summary>
    protected abstract void Give(Rewards rewards);

    /// <summary>Epic shards of one faction, which the player can exchange once for shards of either faction.</summary>
    protected static ShardRewardGenerationData CreateEpicShards(AvatarFaction faction, AvatarFaction otherFaction)
    {
        // The first argument is the offer itself, the list holds what a reroll may yield. For
        // Undead and Beasts the offer is Undead, and the list has one config for each of them, so
        // the offered faction is in it too.
        return ShardRewardGenerationData.WithReroll(Create(faction), [Create(faction), Create(otherFaction)]);

        static RewardAvatarConfig Create(AvatarFaction faction) => new(Rarity.Epic, faction, AvatarType.All, 3);
    }

    /// <summary>
    /// Searches for the card only after the wait, so that it finds one that has appeared in the
    /// meantime. Last throws if no card is active.
    /// </summary>
    protected static void Press(TestStage stage, Node shown)
    {
        stage.Wait(.5);
        stage.Click(shown.FindDescendants<RevealCard>(onlyActive: true).Last());
    }
}

/// <summary>An epic card, not turned yet.</summary>
sealed class ShardsOfAnEpic : Present
{
    protected override void Give(Rewards rewards) => rewards.Enqueue(CreateEpicShards(AvatarFaction.Undead, AvatarFaction.Beasts));
}

/// <summary>A new minion.</summary>
sealed class ShardsTurned : Present
{
    public override double ScreenshotDelay => 1.5;

    public override void Use(TestStage stage, Node shown) => Press(stage, shown);

    protected override void Give(Rewards rewards) => rewards.Enqueue(CreateEpicShards(AvatarFaction.Beasts, AvatarFaction.Demons));
}

sealed class ShardsTurning : Present
{
    /// <summary>
    /// Less than half of the 1.5 in ShardsTurned with the same press, so the card is caught in
    /// mid-turn.
    /// </summary>
    public override double ScreenshotDelay => .72;

    public override void Use(TestStage stage, Node shown) => Press(stage, shown);

    /// <summary>
    /// AnyMinion leaves the minion open within the faction and rarity, and unlike the epic shards
    /// these can't be exchanged.
    /// </summary>
    protected override void Give(Rewards rewards) => rewards.Enqueue(
        ShardRewardGenerationData.WithoutReroll(new(AvatarFaction.Greenskins, Rarity.Common, AvatarType.All, ShardData.AnyMinion, 4)));
}

sealed class ArtefactWrapped : Present
{
    protected override void Give(Rewards rewards) => rewards.Enqueue(ArtefactRewardGenerationData.WithSinglePossibleReward(new(Rarity.Rare, 1)));
}

sealed class ArtefactUnwrapped : Present
{
    public override double ScreenshotDelay => 2.2;

    public override void Use(TestStage stage, Node shown) => Press(stage, shown);

    /// <summary>
    /// Offers the same rare config as ArtefactWrapped, but through the variant with a list of
    /// possible rewards, which has a single element here.
    /// </summary>
    protected override void Give(Rewards rewards) =>
        rewards.Enqueue(ArtefactRewardGenerationData.WithMultiplePossibleRewards(new(Rarity.Rare, 1), [new(Rarity.Rare, 1)]));
}

sealed class FlasksWrapped : Present
{
    protected override void Give(Rewards rewards) => rewards.Enqueue(new RewardEvolutionStoneConfig(EvolutionStoneType.All, 5));
}

sealed class FlasksUnwrapped : Present
{
    public override double ScreenshotDelay => 2.2;

    public override void Use(TestStage stage, Node shown) => Press(stage, shown);

    /// <summary>
    /// Has to stay equal to the reward of FlasksWrapped if the two entries are to show one present
    /// before and after the press.
    /// </summary>
    protected override void Give(Rewards rewards) => rewards.Enqueue(new RewardEvolutionStoneConfig(EvolutionStoneType.All, 5));
}

sealed class TrapWrapped : Present
{
    protected override void Give(Rewards rewards) => rewards.Enqueue(new RewardTrapConfig(0, 3));
}

sealed class TrapUnwrapped : Present
{
    public override double ScreenshotDelay => 2.2;

    public override void Use(TestStage stage, Node shown) => Press(stage, shown);

    /// <summary>
    /// Same arguments as in TrapWrapped, so the pair differs only in the press and the delay.
    /// </summary>
    protected override void Give(Rewards rewards) => rewards.Enqueue(new RewardTrapConfig(0, 3));
}

sealed class CurrenciesInTheChest : Present
{
    protected override void Give(Rewards rewards) => rewards.Enqueue(new CurrencyData { Gold = 1200, Diamonds = 5, Souls = 40 });
}

sealed class CurrenciesInFlight : Present
{
    /// <summary>
    /// Short, so that the currencies are still on their way when the picture is taken.
    /// </summary>
    public override double ScreenshotDelay => .42;

    public override void Use(TestStage stage, Node shown)
    {
        stage.Wait(.6);
        // The click goes to the first active button inside the chest dialog, not to a reveal card,
        // so Press can't serve here.
        stage.Click(shown.FindDescendants<ChestRewardDialog>().First().FindDescendants<TextButton>(onlyActive: true).First());
    }

    protected override void Give(Rewards rewards) => rewards.Enqueue(new CurrencyData { Gold = 1200, Diamonds = 5, Souls = 40 });
}

/// <summary>More than any player gets at once.</summary>
sealed class EverythingInTheChest : Present
{
    protected override void Give(Rewards rewards) =>
        rewards.Enqueue(new CurrencyData { Gold = 250_000, Diamonds = 5, Souls = 40, Portals = 3, Spins = 2, Tickets = 1 });
}

sealed class QuietTimeInTheChest : Present
{
    /// <summary>
    /// A day has 86400 seconds, so this is three days, or 259,200 seconds.
    /// </summary>
    protected override void Give(Rewards rewards) => rewards.Enqueue(new RewardAdFreeTimeConfig(86400 * 3));
}

sealed class PassesInTheChest : Present
{
    protected override void Give(Rewards rewards) => rewards.Enqueue(new RewardPassConfig([PassType.SOUL, PassType.PORTAL]));
}

sealed class PicturesInTheChest : Present
{
    protected override void Give(Rewards rewards) => rewards.Enqueue(new RewardProfileConfig([12, 21], [3, 4]));
}

/// <summary>An artefact that improves all stats.</summary>
sealed class ArtefactOfManyTalents : Present
{
    public override double ScreenshotDelay => 2.2;

    /// <summary>
    /// Replaces the route through the queue: the view model is made here, so that the values of the
    /// artefact can be set by hand instead of being generated.
    /// </summary>
    public override Node Create()
    {
        var shell = new SampleShell();
        const string Name = "rarity_common;artefacts_prefix_armoured;artefacts_basetype_elvenring;artefacts_suffix_ofinspiration";
        var artefact = new ArtefactData(Name, 8, Rarity.Common, 4, 4, 4, 6, 1);
        var progression = ShippedConfiguration.Shared.Artefacts.Progression;
        var reward = new ArtefactRewardVM(artefact, ArtefactRewardGenerationData.Random(), progression, shell.Features.Rewards, shell.Views);
        reward.OfferAdReroll(shell.Features.Ads, shell.Features.Currencies);
        return shell.Show(shell.Home(), reward);
    }

    public override void Use(TestStage stage, Node shown) => Press(stage, shown);

    /// <summary>
    /// Empty because the overridden Create queues nothing; the abstract method still demands an
    /// implementation.
    /// </summary>
    protected override void Give(Rewards rewards) { }
}
