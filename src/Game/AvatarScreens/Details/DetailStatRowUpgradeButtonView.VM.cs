namespace Brindlefog;

public sealed partial class DetailStatRowUpgradeButtonView
{
    public sealed class VM : ViewModel
    {
        readonly IAvatar avatar;
        readonly Func<IAvatar, float> valueAt;
        readonly Func<IAvatar, float?> nextValueAt;
        readonly Func<IAvatar, int> levelOf;
        readonly PropertyBinding binding;

        /// <param name="avatar">Whose stat it is.</param>
        /// <param name="upgradeButton">Raises it.</param>
        /// <param name="labelKey">What it is called.</param>
        /// <param name="value">What it is, with everything that the minion wears.</param>
        /// <param name="nextValue">What it will be; nothing at the last level.</param>
        /// <param name="level">How often it was raised.</param>
        /// <param name="write">How it is written.</param>
        public VM(
            IAvatar avatar, UpgradeButton.VM upgradeButton, string labelKey,
            Func<IAvatar, float> value, Func<IAvatar, float?> nextValue, Func<IAvatar, int> level, Func<double, string> write)
        {
            (this.avatar, valueAt, nextValueAt, levelOf) = (avatar, value, nextValue, level);
            (UpgradeButtonViewModel, LabelText, Write) = (upgradeButton, labelKey, write);
            binding = new PropertyBinding(_ => Update()).Bind(avatar);
            avatar.OnArtefactsUpdate += Update;
            Update();
        }

        public UpgradeButton.VM UpgradeButtonViewModel { get; }

        public string LabelText { get; }

        public Func<double, string> Write { get; }

        public float Value { get; private set => setProperty(ref field, value); }

        public string ValueText => Write(Value);

        public string NextValueText { get; private set => setProperty(ref field, value); } = "";

        public int Level => levelOf(avatar);

        public string LevelText { get; private set => setProperty(ref field, value); } = "";

        protected override void onDispose()
        {
            binding.Free(avatar);
            avatar.OnArtefactsUpdate -= Update;
            UpgradeButtonViewModel.Dispose();
        }

        void Update()
        {
            Value = valueAt(avatar);
            NextValueText = nextValueAt(avatar) is { } next ? Write(next) : "";
            LevelText = $"{Level}";
        }
    }
}
