namespace Brindlefog;

public sealed partial class DetailStatRowUpgradeButtonView
{
    public sealed class VM : ViewModel
    {
        readonly IAvatar avatar;
        readonly Func<IAvatar, float> valueAt;
        readonly Func<IAvatar, float?> nextValueAt;
        readonly Func<IAvatar, int> levelOf;
        readonly Func<double, string> write;
        readonly Func<double, string>? writeCloser;
        bool isClose;

        /// <param name="upgradeButton">Disposed together with this view model.</param>
        /// <param name="value">The current value, including artefacts.</param>
        /// <param name="nextValue">The value after the next upgrade; null at the last level.</param>
        /// <param name="writeCloser">Formats it with more digits. Used if the upgrade would otherwise seem to change
        /// nothing.</param>
        public VM(
            IAvatar avatar, UpgradeButton.VM upgradeButton, string labelKey,
            Func<IAvatar, float> value, Func<IAvatar, float?> nextValue, Func<IAvatar, int> level,
            Func<double, string> write, Func<double, string>? writeCloser = null)
        {
            (this.avatar, valueAt, nextValueAt, levelOf) = (avatar, value, nextValue, level);
            (this.write, this.writeCloser) = (write, writeCloser);
            (UpgradeButtonViewModel, LabelText) = (upgradeButton, labelKey);
            observe(avatar, Update);
            avatar.OnArtefactsUpdate += Update;
        }

        public UpgradeButton.VM UpgradeButtonViewModel { get; }

        public string LabelText { get; }

        public float Value { get; private set => setProperty(ref field, value); }

        public string ValueText => Format(Value);

        public string NextValueText { get; private set => setProperty(ref field, value); } = "";

        public int Level => levelOf(avatar);

        public string LevelText { get; private set => setProperty(ref field, value); } = "";

        public string Format(double number) => isClose ? writeCloser!(number) : write(number);

        protected override void onDispose()
        {
            avatar.OnArtefactsUpdate -= Update;
            UpgradeButtonViewModel.Dispose();
        }

        void Update()
        {
            var (value, next) = (valueAt(avatar), nextValueAt(avatar));
            // Set this before the value, because the view formats the value as soon as it changes.
            isClose = writeCloser is not null && next is { } better && write(value) == write(better);
            Value = value;
            NextValueText = next is null ? "" : Format(next.Value);
            LevelText = $"{Level}";
        }
    }
}
