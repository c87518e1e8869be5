namespace Brindlefog;

public sealed partial class ResetUI
{
    /// <summary>What a reset would take, beside what it would give, in numbers.</summary>
    [VMView<ResetUI>]
    public sealed class VM : ViewModel
    {
        const string NoGain = "<color=#FFF>+0</color>";

        readonly Reset reset;
        readonly IViews views;

        public VM(Reset reset, IViews views)
        {
            (this.reset, this.views) = (reset, views);
            follow(reset, its => SoulsForReset = its.SoulsForReset);
        }

        public int SoulsForReset { get; private set => setProperty(ref field, value); }

        /// <summary>True for the moment in which it happens.</summary>
        public bool IsPerformed { get; private set => setProperty(ref field, value); }

        public bool IsResetButtonEnabled => reset.SoulsForReset > 0;

        public bool HasRaidLevels => reset.ResetRaidLevels > 0;

        public bool HasAvatarLevels => reset.ResetAvatarLevels > 0;

        public string ResetRaidLevelsText => HasRaidLevels ? Localizer.LocalizeFormatted(LC.RAID_STAGES, Number(reset.ResetRaidLevels)) : Localizer.L(LC.RESET_NO_RAID_STAGES);

        public string ResetAvatarLevelsText => HasAvatarLevels ? Localizer.LocalizeFormatted(LC.AVATAR_UPGRADES, Number(reset.ResetAvatarLevels)) : Localizer.L(LC.RESET_NO_AVATAR_UPGRADES);

        public string SoulsForRaidLevelsText => Gain(reset.SoulsForRaidLevelReset);

        public string SoulsForAvatarLevelsText => Gain(reset.SoulsForAvatarLevelReset);

        public string OldGoldBoostText => Percent(reset.GoldBoost);

        /// <summary>Below a record the old bonus stays.</summary>
        public string NewGoldBoostText => Percent(Math.Max(reset.GoldBoost, reset.ExpectedGoldBoost));

        public bool IsNewRecord => reset.GoldBoost < reset.ExpectedGoldBoost;

        /// <summary>What becomes of the bonus, or when it would grow.</summary>
        public string RecordText => IsNewRecord
            ? Localizer.L(LC.RESET_NEW_RECORD_LONG) : Localizer.LocalizeFormatted(LC.RESET_NO_INCREASE, reset.MaxResetStage);

        public string ResetCounterText => Localizer.LocalizeFormatted(LC.RESET_COUNTER, reset.TotalResets);

        /// <summary>Asks first: nothing brings back what goes.</summary>
        public void StartOver() => views.Ask(
            LC.RESET_TITLE, $"{ResetRaidLevelsText}\n{ResetAvatarLevelsText}\n{Localizer.L(LC.RESET_QUESTION)}", LC.RESET_BUTTON_RESET, PerformReset);

        public void PerformReset()
        {
            if (!IsResetButtonEnabled)
                return;
            // While the screen still knows what goes.
            IsPerformed = true;
            reset.Perform();
            IsPerformed = false;
            Close();
        }

        public override void Close() => views.NavigateBack(this);

        static string Gain(int souls) => souls < 1 ? NoGain : $"+{Number(souls)}";

        static string Number(int amount) => Stringonicer.MakeFancyNumberString(amount);

        static string Percent(float boost) => Stringonicer.MakePercentString(boost);
    }
}
