/*
 * Turns the numbers of a Reset into texts and flags for the screen, and carries out the reset once
 * the player agrees. SoulsForReset is copied from the model whenever that changes, and announces
 * its own changes. The texts and the other numbers are computed from the model on each read, so
 * the view must read them again to see new values. StartOver asks the player, the answer runs
 * PerformReset, and that switches IsPerformed on, performs the reset, switches it off and closes
 * the screen.
 */
namespace Brindlefog;

public sealed partial class ResetUI
{
    [VMView<ResetUI>]
    public sealed class VM : ViewModel
    {
        const string NoGain = "<color=#FFF>+0</color>";

        readonly Reset reset;
        readonly IViews views;

        public VM(Reset reset, IViews views)
        {
            (this.reset, this.views) = (reset, views);
            observe(reset, its => SoulsForReset = its.SoulsForReset);
        }

        public int SoulsForReset { get; private set => setProperty(ref field, value); }

        /// <summary>True while the reset is performed, so that the view plays its animation.</summary>
        public bool IsPerformed { get; private set => setProperty(ref field, value); }

        /// <summary>
        /// Both amounts in the sum are rounded down, so this can be false although there is
        /// something to lose: one stage at .5 souls gives (int).5 = 0.
        /// </summary>
        public bool IsResetButtonEnabled => reset.SoulsForReset > 0;

        public bool HasRaidLevels => reset.ResetRaidLevels > 0;

        public bool HasAvatarLevels => reset.ResetAvatarLevels > 0;

        public string ResetRaidLevelsText => HasRaidLevels
            ? Localizer.LocalizeFormatted(LC.RAID_STAGES, FormatNumber(reset.ResetRaidLevels))
            : Localizer.L(LC.RESET_NO_RAID_STAGES);

        public string ResetAvatarLevelsText => HasAvatarLevels
            ? Localizer.LocalizeFormatted(LC.AVATAR_UPGRADES, FormatNumber(reset.ResetAvatarLevels))
            : Localizer.L(LC.RESET_NO_AVATAR_UPGRADES);

        public string SoulsForRaidLevelsText => FormatGain(reset.SoulsForRaidLevelReset);

        public string SoulsForAvatarLevelsText => FormatGain(reset.SoulsForAvatarLevelReset);

        public string OldGoldBoostText => FormatPercent(reset.GoldBoost);

        /// <summary>The old bonus stays if the new one isn't higher.</summary>
        public string NewGoldBoostText => FormatPercent(Math.Max(reset.GoldBoost, reset.ExpectedGoldBoost));

        /// <summary>
        /// An equal bonus is no record. With a MaxResetStage of 40 and a positive bonus per stage,
        /// a reset at stage 40 changes nothing, and one at 41 does.
        /// </summary>
        public bool IsNewRecord => reset.GoldBoost < reset.ExpectedGoldBoost;

        /// <summary>Says that the bonus grows, or which record the player must beat.</summary>
        public string RecordText => IsNewRecord
            ? Localizer.L(LC.RESET_NEW_RECORD_LONG) : Localizer.LocalizeFormatted(LC.RESET_NO_INCREASE, reset.MaxResetStage);

        public string ResetCounterText => Localizer.LocalizeFormatted(LC.RESET_COUNTER, reset.TotalResets);

        /// <summary>Asks first, because a reset can't be undone.</summary>
        public void StartOver() => views.Ask(
            LC.RESET_TITLE, $"{ResetRaidLevelsText}\n{ResetAvatarLevelsText}\n{Localizer.L(LC.RESET_QUESTION)}", LC.RESET_BUTTON_RESET, PerformReset);

        /// <summary>
        /// Checks the amount itself, because the answer to the question comes later than the click
        /// on the button.
        /// </summary>
        public void PerformReset()
        {
            if (!IsResetButtonEnabled)
                return;
            // The view reads its texts now, before the reset changes them.
            IsPerformed = true;
            reset.Perform();
            // Without this, the next reset would not change the property, and the view would get
            // no signal for its animation.
            IsPerformed = false;
            Close();
        }

        public override void Close() => views.NavigateBack(this);

        static string FormatGain(int souls) => souls < 1 ? NoGain : $"+{FormatNumber(souls)}";

        static string FormatNumber(int amount) => Stringonicer.MakeFancyNumberString(amount);

        static string FormatPercent(float boost) => Stringonicer.MakePercentString(boost);
    }
}
