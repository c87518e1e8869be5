namespace Brindlefog;

/// <summary>A small display of one reward: a picture and the amount. A bonus amount of a currency isn't included.</summary>
public sealed class RewardDisplay : Stack
{
    const float IconSize = 120;
    const float SmallIconSize = 76;

    /// <summary>For rows of a list: a small picture with the amount beside it.</summary>
    public bool IsInLine { get; init; }

    /// <summary>Puts the amount onto the picture at this anchor, where there is no space beside it.</summary>
    public Anchors? AmountAt { get; init; }

    bool IsSmall => IsInLine || AmountAt is not null;

    /// <param name="reward">Must have a single entry: see <see cref="RewardConfig.SplitIntoSingularConfigs"/>.</param>
    /// <param name="rewardModifier">Multiplies the amounts.</param>
    public void Setup(RewardConfig? reward, Avatars avatars, float rewardModifier = 1)
    {
        if (reward is null)
            return;
        if (reward.SplitIntoSingularConfigs().Skip(1).Any())
            Log.Error("This display shows only one reward. The others are hidden.");
        this.DestroyChildren();
        Add(reward switch
        {
            { CurrencyBoni: [var currency, ..] } => CreateAmount(Icon.NameOf(currency.Currency), FormatAmount(currency.Amount)),
            { EvolutionStoneBoni: [var stone, ..] } => CreateAmount("evolution", FormatAmount(stone.Amount)),
            { AvatarBoni: [var shards, ..] } => CreateShards(shards, avatars),
            { AdFreeBoni: [{ Amount: >= 0 } time, ..] } => CreateAmount("clock", Stringonicer.FormatTimerUnit(time.Amount * rewardModifier)),
            { AdFreeBoni: [_, ..] } => CreateAmount("clock", "∞"),
            { TrapBoni: [var trap, ..] } => CreateAmount("gift", FormatAmount(trap.Amount)),
            _ => CreateAmount("gift", ""),
        });

        string FormatAmount(int amount) => Stringonicer.MakePreciseNumberString(MathF.Round(amount * rewardModifier));

        Node CreateShards(RewardAvatarConfig shards, Avatars avatars)
        {
            var minion = shards.NamesOneMinion ? avatars.GetConfig(shards.ShardId) : null;
            var rarity = minion?.Rarity ?? GetSingleFlag(shards.Rarity);
            if (IsSmall)
                return CreateSmall(CreateShardIcon(minion is null ? null : Figures.Find(minion.Name, minion.EvolutionLevel), rarity), FormatAmount(shards.Amount));
            var card = new Card(rarity, minion?.Faction ?? GetSingleFlag(shards.Faction))
            {
                Caption = $"x{FormatAmount(shards.Amount)}",
            };
            if (minion is null)
                card.Show(new Icon("shard", IconSize) { PinnedTo = Anchors.Center });
            else
                card.Minion = Figures.Find(minion.Name, minion.EvolutionLevel);
            return card;
        }
    }

    Node CreateAmount(string icon, string amount) => IsSmall
        ? CreateSmall(new Icon(icon, SmallIconSize), amount)
        : new Column(0) { Children = [new Icon(icon, IconSize), new DynamicFont(FontStyle.Title1) { Text = amount }] };

    /// <summary>The amount is beside the icon, or on it at <see cref="AmountAt"/>.</summary>
    Node CreateSmall(Node icon, string amount)
    {
        if (AmountAt is not { } anchor)
            return new Row(14) { Children = [icon, new DynamicFont(FontStyle.Digits) { Text = amount }] };
        icon.Add(new DynamicFont(FontStyle.Button)
        {
            FontSize = 34, Text = amount, PinnedTo = anchor, Pivot = new(.5f), Position = anchor == Anchors.Bottom ? new(0, -10) : new(-2, 12),
        });
        return icon;
    }

    /// <summary>The minion's portrait or a general shard, with the icon of its rarity.</summary>
    static Node CreateShardIcon(FigureLook? minion, Rarity rarity) => new()
    {
        Size = new(SmallIconSize + 16, SmallIconSize),
        Children =
        [
            minion is null
                ? new Icon("shard", SmallIconSize) { PinnedTo = Anchors.Left }
                : new Portrait(minion) { Size = new(SmallIconSize), PinnedTo = Anchors.Left },
            new Icon(rarity == Rarity.None ? "" : Icon.NameOf(rarity)) { PinnedTo = Anchors.TopRight, Position = new(8, 8) },
        ],
    };

    /// <summary>Returns the default for a combination of several flags, because that has no icon.</summary>
    static T GetSingleFlag<T>(T flags) where T : struct, Enum => Enum.GetName(flags) is { } name && name != "All" ? flags : default;
}
