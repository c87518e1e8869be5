/*
 * Presents one mission to its note on the board: observers copy state, time and progress from the
 * model, and clicks become calls on the mission. Finish and Claim check the state first, so a
 * click at the wrong time does nothing.
 */
namespace Brindlefog;

public sealed partial class TavernMissionItemUI
{
    public enum State { Available, Active, Finished }

    public sealed class VM : ViewModel
    {
        readonly Currencies currencies;
        readonly Action showDetails;
        readonly Action claimed;

        public VM(TavernMission mission, Currencies currencies, Action showDetails, Action claimed)
        {
            (Mission, this.currencies, this.showDetails, this.claimed) = (mission, currencies, showDetails, claimed);
            // IsFinished is tested first, because a finished mission can also count as started;
            // the other order would show it as active.
            observe(mission, its => State = its.IsFinished ? State.Finished : its.IsStarted ? State.Active : State.Available);
            observe(mission, its => TimerText = Stringonicer.FormatTimerUnit(its.RemainingDuration));
            observe(mission, its => SliderValue = its.Progress);
        }

        public TavernMission Mission { get; }

        public State State { get; private set => setProperty(ref field, value); }

        public string TimerText { get; private set => setProperty(ref field, value); } = "";

        public float SliderValue { get; private set => setProperty(ref field, value); }

        public string DurationText => Stringonicer.FormatTime(Mission.Duration);

        /// <summary>The price to finish the mission now.</summary>
        public string FinishText => $"{Mission.FinishCost} <sprite name=\"diamond\">";

        public void ShowDetails() => showDetails();

        /// <summary>Finishes the mission for diamonds.</summary>
        public void Finish()
        {
            if (State == State.Active)
                currencies.Remove(Currency.Diamond, Mission.FinishCost, isPaid =>
                {
                    // The outcome of the payment comes through this callback, and without payment
                    // the mission runs on.
                    if (isPaid)
                        Mission.Finish();
                });
        }

        public void Claim()
        {
            if (State != State.Finished)
                return;
            Mission.Claim();
            // Comes after the claim; TavernUI.VM uses it to show the landlord pleased.
            claimed();
        }
    }
}
