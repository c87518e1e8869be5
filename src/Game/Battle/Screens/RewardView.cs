namespace Brindlefog;

/// <summary>One reward with its icon and amount.</summary>
public sealed class RewardView : View<RewardView.VM>
{
    readonly Icon icon = new("", 76);
    readonly DynamicFont amount = new(FontStyle.Digits) { HasOutline = false };

    public RewardView() => Children = [new Row(12) { Justify = Alignment.Start, Children = [icon, amount] }];

    /// <summary>Should be dark on paper.</summary>
    public SKColor TextColor { set => amount.Color = value; }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        icon.IconName = viewModel.IconName;
        amount.Text = viewModel.Text;
    }

    /// <param name="prefix">Written before the number.</param>
    public sealed class VM(long value, string iconName, string prefix = "") : ViewModel
    {
        /// <summary>Points are displayed multiplied by this.</summary>
        public const int ScoreMultiplier = 10;

        public long Value => value;

        public string IconName => iconName;

        public string Text => Format(value);

        public static VM ForCurrency(Currency currency, long value) => new(value, Icon.NameOf(currency));

        /// <param name="score">Not multiplied yet.</param>
        public static VM ForScore(long score) => new(OverflowUtility.MultiplySaturated(score, ScoreMultiplier), "score", "+");

        /// <summary>One entry for each currency above 0, and one for the score.</summary>
        public static IEnumerable<VM> ForAll(CurrencyData currencies, long score)
        {
            foreach (var currency in Enum<Currency>.Values)
                if (currencies.GetAmount(currency) is > 0 and var amount)
                    yield return ForCurrency(currency, amount);
            if (score > 0)
                yield return ForScore(score);
        }

        /// <summary>Formats a number like <see cref="Text"/>.</summary>
        public string Format(double number) => prefix + Stringonicer.MakePreciseNumberString(Math.Round(number));
    }
}
