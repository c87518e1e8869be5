/*
 * Prepares the stats of one avatar for display. Health, attack and speed share one kind of row
 * view model, configured by functions that read the value, the next value and the level. These
 * rows and the skill follow the avatar on their own. Only attack rate, crit and evade are
 * refreshed here, by UpdatePlainValues, which inverts the attack interval: .4 becomes 2.5 attacks
 * per second.
 */
namespace Brindlefog;

public sealed partial class DetailStatView
{
    public sealed class VM : ViewModel
    {
        readonly IAvatar avatar;

        public VM(IAvatar avatar, Currencies currencies, AvatarGenerator avatarGenerator)
        {
            this.avatar = avatar;
            // The functions are called again at each update, so they must read from the avatar
            // they are given. Null as the next value marks the last level and leaves its text
            // empty. Rounding down turns 120.9 into 120.
            HealthUpgradeViewModel = own(new DetailStatRowUpgradeButtonView.VM(
                avatar, UpgradeButton.VM.ForAvatarHealthUpgrade(avatar, currencies), LC.AVATARS_STATS_HP,
                // A fight rounds health down, too.
                its => MathF.Floor(its.HealthValueAtCurrentLevel), its => its.MaxHealthUpgradeLevelReached ? null : MathF.Floor(its.HealthValueAtNextLevel),
                its => its.HealthUpgradeLevel, amount => Stringonicer.MakePreciseNumberString(amount)));
            AttackUpgradeViewModel = own(new DetailStatRowUpgradeButtonView.VM(
                avatar, UpgradeButton.VM.ForAvatarAttackUpgrade(avatar, currencies), LC.AVATARS_STATS_ATTACK,
                its => its.AttackActionAtCurrentLevel.Value, its => its.MaxAttackUpgradeLevelReached ? null : its.AttackActionAtNextLevel.Value,
                its => its.AttackUpgradeLevel, amount => Stringonicer.MakePreciseNumberString(amount)));
            // Only speed has a precise format, used when both values would look the same in the
            // normal one. It shows one to three decimals, so 1.234 and 1.241 stay distinct.
            SpeedUpgradeViewModel = own(new DetailStatRowUpgradeButtonView.VM(
                avatar, UpgradeButton.VM.ForAvatarSpeedUpgrade(avatar, currencies), LC.AVATARS_STATS_SPEED,
                its => its.SpeedValueAtCurrentLevel, its => its.MaxSpeedUpgradeLevelReached ? null : its.SpeedValueAtNextLevel,
                its => its.SpeedUpgradeLevel, value => Stringonicer.MakeFancyNumberString(value, showFloatingDigits: true),
                formatPrecisely: value => value.ToString("#,##0.0##", Localizer.Culture)));

            SkillViewModel = own(new DetailSkillView.VM(avatar, UpgradeButton.VM.ForAvatarSpecialUpgrade(avatar, currencies), avatarGenerator));
            // The three plain rows are null until UpdatePlainValues has run, so it must run before
            // a view reads them.
            observe(avatar, UpdatePlainValues);
            avatar.OnArtefactsUpdate += UpdatePlainValues;
        }

        public DetailStatRowUpgradeButtonView.VM HealthUpgradeViewModel { get; }

        public DetailStatRowUpgradeButtonView.VM AttackUpgradeViewModel { get; }

        public DetailStatRowUpgradeButtonView.VM SpeedUpgradeViewModel { get; }

        public DetailSkillView.VM SkillViewModel { get; }

        /// <summary>Attacks per second.</summary>
        public DetailStatRowView.VM AttackRateViewModel { get; private set => setProperty(ref field, value); } = null!;

        public DetailStatRowView.VM CritChanceViewModel { get; private set => setProperty(ref field, value); } = null!;

        public DetailStatRowView.VM EvadeChanceViewModel { get; private set => setProperty(ref field, value); } = null!;

        protected override void onDispose() => avatar.OnArtefactsUpdate -= UpdatePlainValues;

        /// <summary>These values have no upgrade of their own, but they change with upgrades, artefacts and evolutions.</summary>
        void UpdatePlainValues()
        {
            // AttackRate is the time between two attacks.
            AttackRateViewModel = CreateRow(LC.AVATARS_STATS_RATE, (1 / avatar.AttackRate).ToString("0.#", Localizer.Culture));
            // A row can't change its text, so a new one is assigned, and that notifies the view.
            CritChanceViewModel = CreateRow(LC.AVATARS_STATS_CRIT, Stringonicer.MakePercentString(avatar.CritChance));
            EvadeChanceViewModel = CreateRow(LC.AVATARS_STATS_EVADE, Stringonicer.MakePercentString(avatar.EvadeChance));
        }

        /// <summary>
        /// The text is fixed when the row is created. Both functions return it and hasNext is
        /// false, so the row shows no arrow and no next value.
        /// </summary>
        static DetailStatRowView.VM CreateRow(string labelKey, string text) =>
            new(new MultipleValueSkillStatDescription(labelKey, () => text, () => text), hasNext: false);
    }
}
