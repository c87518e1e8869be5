namespace Brindlefog;

public sealed partial class DetailStatRowUpgradeButtonView
{
    public sealed class VM : ViewModel
    {
        readonly IAvatar avatar;
        readonly Func<IAvatar, float> getValue;
        readonly Func<IAvatar, float?> getNextValue;
        readonly Func<IAvatar, int> getLevel;
        readonly Func<double, string> format;
        readonly Func<double, string>? formatPrecisely;
        bool isPrecise;

        /// <param name="upgradeButton">Disposed together with this view model.</param>
        /// <param name="getValue">Returns the current value, including artefacts.</param>
        /// <param name="getNextValue">Returns the value after the next upgrade; null at the last level.</param>
        /// <param name="formatPrecisely">Formats a value with more digits. Used if the next value would otherwise look the same.</param>
        public VM(
            IAvatar avatar, UpgradeButton.VM upgradeButton, string labelKey,
            Func<IAvatar, float> getValue, Func<IAvatar, float?> getNextValue, Func<IAvatar, int> getLevel,
            Func<double, string> format, Func<double, string>? formatPrecisely = null)
        {
            (this.avatar, this.getValue, this.getNextValue, this.getLevel) = (avatar, getValue, getNextValue, getLevel);
            (this.format, this.formatPrecisely) = (format, formatPrecisely);
            (UpgradeButtonViewModel, LabelText) = (upgradeButton, labelKey);
            observe(avatar, Update);
            avatar.OnArtefactsUpdate += Update;
        }

        public UpgradeButton.VM UpgradeButtonViewModel { get; }

        /// <summary>A localization key.</summary>
        public string LabelText { get; }

        public float Value { get; private set => setProperty(ref field, value); }

        public string ValueText => Format(Value);

        public string NextValueText { get; private set => setProperty(ref field, value); } = "";

        public int Level => getLevel(avatar);

        public string LevelText { get; private set => setProperty(ref field, value); } = "";

        public string Format(double number) => isPrecise ? formatPrecisely!(number) : format(number);

        protected override void onDispose()
        {
            avatar.OnArtefactsUpdate -= Update;
            UpgradeButtonViewModel.Dispose();
        }

        void Update()
        {
            var (value, next) = (getValue(avatar), getNextValue(avatar));
            // Set this before the value, because the view formats the value as soon as it changes.
            isPrecise = formatPrecisely is not null && next is { } better && format(value) == format(better);
            Value = value;
            NextValueText = next is null ? "" : Format(next.Value);
            LevelText = $"{Level}";
        }
    }
}
