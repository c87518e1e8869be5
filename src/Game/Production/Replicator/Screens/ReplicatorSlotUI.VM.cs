/*
 * Translates a slot into the state, texts and prices of a chamber, and passes the player's
 * commands to it. Observers on the slot and the currencies keep the properties current. Buying and
 * finishing early go through Pay, which gets the change of the slot as a callback. The view model
 * of the shown minion belongs to this class, which replaces it in ShowMinion and disposes the last
 * one at the end.
 */
namespace Brindlefog;

public sealed partial class ReplicatorSlotUI
{
    public enum State
    {
        ForSale,
        Free,
        Running,
        Finished,
    }

    public sealed class VM : ViewModel
    {
        readonly ReplicatorSlot slot;
        readonly ProductionDependencies dependencies;
        readonly Action showDetails;

        public VM(ReplicatorSlot slot, ProductionDependencies dependencies, Action showDetails)
        {
            (this.slot, this.dependencies, this.showDetails) = (slot, dependencies, showDetails);
            observe(slot, its => MaxCards = $"{its.MaxCards}");
            observe(slot, its => RewardCards = $"{its.RewardCards} <sprite name=\"stack\">");
            observe(slot, its => TimerText = Stringonicer.FormatTimerUnit(its.RemainingDuration));
            observe(slot, its => SliderValue = its.Progress);
            observe(slot, its => FinishDiamondCost = $"{its.FinishDiamondCost} <sprite name=\"diamond\">");
            observe(slot, its => ShowMinion(its.SlotAvatar));
            // The order decides: a locked slot is for sale whatever else it reports, and one that
            // is both started and finished counts as finished.
            observe(slot, its => State = !its.IsUnlocked ? State.ForSale : its.IsFinished ? State.Finished : its.IsStarted ? State.Running : State.Free);
            observe(dependencies.Currencies, UpdateIsTooExpensive);
        }

        public State State { get; private set => setProperty(ref field, value); }

        /// <summary>The most shards that a minion may have here.</summary>
        public string MaxCards { get; private set => setProperty(ref field, value); } = "";

        /// <summary>The number of shards that the player gets.</summary>
        public string RewardCards { get; private set => setProperty(ref field, value); } = "";

        public string TimerText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>The remaining part of the duration, from 1 to 0.</summary>
        public float SliderValue { get; private set => setProperty(ref field, value); }

        public string FinishDiamondCost { get; private set => setProperty(ref field, value); } = "";

        /// <summary>The planned minion, or the one that is being copied.</summary>
        public AvatarTrainerSmallListItemView.VM? AvatarVM { get; private set => setProperty(ref field, value); }

        /// <summary>
        /// Calculated at every read, while the other properties are stored by the observers.
        /// </summary>
        public string Price => Stringonicer.MakeFancyCurrencyString(slot.UnlockCost);

        public bool IsTooExpensive { get; private set => setProperty(ref field, value); }

        public void ShowDetails()
        {
            // A press in another state does nothing. Buy and FinishNow check their states in the
            // same way.
            if (State == State.Free)
                showDetails();
        }

        public void Buy()
        {
            if (State == State.ForSale)
                dependencies.Pay(slot.UnlockCost, () => dependencies.Features.Replicator.BuySlot(slot));
        }

        /// <summary>Finishes the replication for diamonds.</summary>
        public void FinishNow()
        {
            // Pays the number that the slot gives at this moment. The property of the same name
            // here is only its text.
            if (State == State.Running)
                dependencies.Pay(new(Currency.Diamond, slot.FinishDiamondCost), slot.Finish);
        }

        public void Claim() => slot.Claim();

        /// <summary>The minion can have evolved.</summary>
        public override void Resume() => ShowMinion(slot.SlotAvatar);

        protected override void onDispose()
        {
            AvatarVM?.Dispose();
        }

        void ShowMinion(ReplicatorAvatar? minion)
        {
            var previous = AvatarVM;
            // Even the same minion gets a new view model. Resume relies on that to make the view
            // look up the figure again. The old one is disposed only after the change, so
            // observers can leave it while it still works.
            AvatarVM = minion is null ? null : new(minion, worksHere: true);
            previous?.Dispose();
        }

        /// <summary>
        /// Is only about the price of unlocking, not about the diamonds for finishing early.
        /// </summary>
        void UpdateIsTooExpensive() => IsTooExpensive = !dependencies.Currencies.Has(slot.UnlockCost);
    }
}
