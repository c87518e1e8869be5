namespace Brindlefog;

/// <summary>A small display of one reward: a picture and the amount.</summary>
public sealed class RewardDisplay : Stack
{
    const float IconSize = 120;
    const float LineIconSize = 76;

    /// <summary>For rows of a list: a small picture with the amount beside it.</summary>
    public bool IsInLine { get; init; }

    /// <summary>Puts the amount onto the picture at this anchor, where there is no room beside it.</summary>
    public Anchors? AmountAt { get; init; }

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
            { CurrencyBoni: [var currency, ..] } => Amount(Icon.NameOf(currency.Currency), Number(currency.Amount)),
            { EvolutionStoneBoni: [var stone, ..] } => Amount("evolution", Number(stone.Amount)),
            { AvatarBoni: [var shards, ..] } => Shards(shards, avatars),
            { AdFreeBoni: [{ Amount: >= 0 } time, ..] } => Amount("clock", Stringonicer.FormatTimerUnit(time.Amount * rewardModifier)),
            { AdFreeBoni: [_, ..] } => Amount("clock", "∞"),
            { TrapBoni: [var trap, ..] } => Amount("gift", Number(trap.Amount)),
            _ => Amount("gift", ""),
        });

        string Number(int amount) => Stringonicer.MakePreciseNumberString(MathF.Round(amount * rewardModifier));

        Node Shards(RewardAvatarConfig shards, Avatars avatars)
        {
            var minion = shards.NamesOneMinion ? avatars.GetConfig(shards.ShardId) : null;
            var rarity = minion?.Rarity ?? Single(shards.Rarity);
            if (IsInLine || AmountAt is not null)
                return Line(ShardSign(minion is null ? null : Figures.Find(minion.Name, minion.EvolutionLevel), rarity), Number(shards.Amount));
            var card = new Card(rarity, minion?.Faction ?? Single(shards.Faction))
            {
                Caption = $"x{Number(shards.Amount)}",
            };
            if (minion is null)
                card.Show(new Icon("shard", IconSize) { PinnedTo = Anchors.Center });
            else
                card.Minion = Figures.Find(minion.Name, minion.EvolutionLevel);
            return card;
        }
    }

    Node Amount(string icon, string amount) => IsInLine || AmountAt is not null
        ? Line(new Icon(icon, LineIconSize), amount)
        : new Column(0) { Children = [new Icon(icon, IconSize), new DynamicFont(FontStyle.Title1) { Text = amount }] };

    Node Line(Node sign, string amount)
    {
        if (AmountAt is not { } spot)
            return new Row(14) { Children = [sign, new DynamicFont(FontStyle.Digits) { Text = amount }] };
        sign.Add(new DynamicFont(FontStyle.Button) { FontSize = 34, Text = amount, PinnedTo = spot, Pivot = new(.5f), Position = spot == Anchors.Bottom ? new(0, -10) : new(-2, 12) });
        return sign;
    }

    /// <summary>The minion's portrait or a general shard, with the icon of its rarity.</summary>
    static Node ShardSign(FigureLook? minion, Rarity rarity) => new()
    {
        Size = new(LineIconSize + 16, LineIconSize),
        Children =
        [
            minion is null ? new Icon("shard", LineIconSize) { PinnedTo = Anchors.Left } : new Portrait(minion) { Size = new(LineIconSize), PinnedTo = Anchors.Left },
            new Icon(rarity == Rarity.None ? "" : Icon.NameOf(rarity)) { PinnedTo = Anchors.TopRight, Position = new(8, 8) },
        ],
    };

    /// <summary>A combination of several flags has no icon.</summary>
    static T Single<T>(T kinds) where T : struct, Enum => Enum.GetName(kinds) is { } name && name != "All" ? kinds : default;
}
