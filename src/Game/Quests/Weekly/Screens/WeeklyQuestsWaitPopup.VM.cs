/*
 * Turns the event timer's remaining seconds into the popup's countdown text and closes the popup
 * once less than one second is left.
 */
namespace Brindlefog;

public sealed partial class WeeklyQuestsWaitPopup
{
    [VMView<WeeklyQuestsWaitPopup>(IsOverlay = true)]
    public sealed class VM : ViewModel
    {
        readonly IViews views;

        public VM(WeeklyQuests weeklyQuests, IViews views)
        {
            this.views = views;
            observe(weeklyQuests.EventTimer, its => ShowTime(its.TimeUntilFinished));
        }

        /// <summary>Time until the next event.</summary>
        public string TimerText { get; private set => setProperty(ref field, value); } = "";

        public override void Close() => views.NavigateBack(this);

        /// <summary>
        /// With 1 second left the popup stays open; at 0 or below the text is updated first, then
        /// it closes.
        /// </summary>
        void ShowTime(int seconds)
        {
            TimerText = Stringonicer.FormatTimerUnit(seconds);
            if (seconds < 1)
                Close();
        }
    }
}
