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

    /// <param name="value">How much of it.</param>
    /// <param name="sign">The name of an icon.</param>
    /// <param name="prefix">Before the number.</param>
    public sealed class VM(long value, string sign, string prefix = "") : ViewModel
    {
        /// <summary>Points are shown ten times as large as they are counted.</summary>
        public const int ScoreMultiplier = 10;

        public long Value => value;

        public string Sign => sign;

        public string Text => Write(value);

        public static VM ForCurrency(Currency currency, long value) => new(value, Icon.NameOf(currency));

        /// <param name="score">As it is counted.</param>
        public static VM ForScore(long score) => new(OverflowUtility.MultiplySaturated(score, ScoreMultiplier), "score", "+");

        /// <summary>A line for each thing that there is something of.</summary>
        public static IEnumerable<VM> ForAll(CurrencyData currencies, long score)
        {
            foreach (var currency in Enum<Currency>.Values)
                if (currencies.GetAmount(currency) is > 0 and var amount)
                    yield return ForCurrency(currency, amount);
            if (score > 0)
                yield return ForScore(score);
        }

        /// <summary>As this line writes its numbers.</summary>
        public string Write(double number) => prefix + Stringonicer.MakeCloseNumberString(Math.Round(number));
    }
}
