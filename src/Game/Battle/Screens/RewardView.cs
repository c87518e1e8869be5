namespace Brindlefog;

/// <summary>One line of what is won: its sign and how much of it.</summary>
public sealed class RewardView : View<RewardView.VM>
{
    readonly Icon sign = new("", 76);
    readonly DynamicFont amount = new(FontStyle.Digits) { HasOutline = false };

    public RewardView() => Children = [new Row(12) { Justify = Alignment.Start, Children = [sign, amount] }];

    /// <summary>Paper wants dark letters.</summary>
    public SKColor Ink { set => amount.Color = value; }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        sign.IconName = viewModel.Sign;
        amount.Text = viewModel.Text;
    }

    public sealed class VM : ViewModel
    {
        /// <summary>Points are shown ten times as large as they are counted.</summary>
        public const int ScoreMultiplier = 10;

        VM(long value, string sign, string text) => (Value, Sign, Text) = (value, sign, text);

        public long Value { get; }

        /// <summary>The name of an icon.</summary>
        public string Sign { get; }

        public string Text { get; }

        public static VM ForCurrency(Currency currency, long value) => new(value, Icon.NameOf(currency), Stringonicer.MakeFancyNumberString(value));

        /// <param name="score">As it is counted.</param>
        public static VM ForScore(long score)
        {
            var value = OverflowUtility.MultiplySaturated(score, ScoreMultiplier);
            return new(value, "score", "+" + Stringonicer.MakeFancyNumberString(value));
        }

        /// <summary>A line for each thing that there is something of.</summary>
        public static IEnumerable<VM> ForAll(CurrencyData currencies, long score)
        {
            foreach (var currency in Enum<Currency>.Values)
                if (currencies.GetAmount(currency) is > 0 and var amount)
                    yield return ForCurrency(currency, amount);
            if (score > 0)
                yield return ForScore(score);
        }
    }
}
