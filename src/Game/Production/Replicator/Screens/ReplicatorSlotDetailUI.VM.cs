/*
 * Turns the slot, the picker and the player's souls into texts and flags for the planning screen,
 * and passes the player's commands back. Plus and minus change nothing but the slot, and the
 * observers from the constructor then refresh what is shown. A minion chosen in the picker is
 * written to the slot, so the slot can judge the whole plan. Replicate pays the souls, starts the
 * slot and closes the screen.
 */
namespace Brindlefog;

public sealed partial class ReplicatorSlotDetailUI
{
    /// <summary>
    /// Plans a replication: which minion, and how many shards. The slot holds the plan. Nothing is paid before the start.
    /// </summary>
    [VMView<ReplicatorSlotDetailUI>]
    public sealed class VM : ViewModel
    {
        readonly ReplicatorSlot slot;
        readonly ProductionDependencies dependencies;
        SlotUpgradeUI.VM? upgrade;

        public VM(ReplicatorSlot slot, ProductionDependencies dependencies)
        {
            (this.slot, this.dependencies) = (slot, dependencies);
            // Comes before the observers, because one of them calls Picker.SetMaxShards and
            // another observes the picker. The function reads slot.MaxCards whenever it is called,
            // so a minion made after an upgrade gets the new limit.
            Picker = own(new WorkerPicker.VM(dependencies, dependencies.Features.Replicator.FilterData, minion => new ReplicatorAvatar(minion, slot.MaxCards)));
            observe(slot, its => UpdateMaxCards(its.MaxCards));
            observe(Picker, its => ChooseMinion(its.SelectedAvatar));
            observe(slot, its => RewardCardsText = $"{its.RewardCards} <sprite name=\"stack\">");
            observe(slot, its => DurationText = Stringonicer.FormatTimerUnit(its.Duration));
            observe(slot, its => SliderValue = (float)(its.Duration / its.MaxDuration));
            observe(slot, its => UpdatePlan(its.AddedSouls));
            // The souls can change while the plan stays the same, so the start button needs this
            // observer too.
            observe(dependencies.Currencies, its => UpdateCanStart(its.Souls));
        }

        public WorkerPicker.VM Picker { get; }

        public AvatarTrainerSmallListItemView.VM? SelectedAvatar { get; private set => setProperty(ref field, value); }

        public string MaxCardsText { get; private set => setProperty(ref field, value); } = "";

        public string MaxCardsUpgradeText { get; private set => setProperty(ref field, value); } = "";

        public string AddedSoulsText { get; private set => setProperty(ref field, value); } = "";

        public string RewardCardsText { get; private set => setProperty(ref field, value); } = "";

        public string DurationText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>The planned duration as a part of the longest one, from 0 to 1.</summary>
        public float SliderValue { get; private set => setProperty(ref field, value); }

        public bool PlusEnabled { get; private set => setProperty(ref field, value); }

        public bool MinusEnabled { get; private set => setProperty(ref field, value); }

        public bool IsStartButtonEnabled { get; private set => setProperty(ref field, value); }

        public bool IsUpgradeButtonEnabled { get; private set => setProperty(ref field, value); }

        public void IncreaseSpendAmount() => slot.AddSoul();

        public void DecreaseSpendAmount() => slot.RemoveSoul();

        public void Replicate()
        {
            // The lever swings for a moment between the press and this call, so the slot is asked
            // again.
            if (!slot.CanStart)
                return;
            // The start is in the callback: as long as Pay doesn't call it, the plan stays and the
            // screen remains open.
            dependencies.Pay(new(Currency.Soul, slot.AddedSouls), () =>
            {
                slot.Start();
                Close();
            });
        }

        public void Upgrade()
        {
            // Only the latest upgrade view model is kept. The one before is disposed here, the
            // last one in onDispose.
            upgrade?.Dispose();
            dependencies.Views.NavigateTo(upgrade = new(slot, SlotUpgradeTexts.Replicator, dependencies));
        }

        public override void Resume() => Picker.Update();

        public override void Close() => dependencies.Views.NavigateBack(this);

        protected override void onDispose()
        {
            upgrade?.Dispose();
        }

        void UpdateMaxCards(int maxCards)
        {
            Picker.SetMaxShards(maxCards);
            MaxCardsText = $"{maxCards}";
            MaxCardsUpgradeText = Localizer.LocalizeFormatted(LC.REPLICATOR_SLOT_UPGRADE_CARD_INFO, maxCards);
            IsUpgradeButtonEnabled = slot.RemainingUpgrades > 0;
        }

        void ChooseMinion(AvatarTrainerSmallListItemView.VM? selected)
        {
            // The slot gets the minion, or null for none, before UpdateCanStart asks it whether it
            // can start.
            slot.UpdateSlotAvatar(selected?.Avatar);
            SelectedAvatar = selected;
            UpdateCanStart(dependencies.Currencies.Souls);
        }

        void UpdatePlan(long souls)
        {
            AddedSoulsText = $"{souls} <sprite name=\"soul\">";
            // Both limits can be reached: with a range from 1 to 10, minus is off at 1 and plus is
            // off at 10.
            PlusEnabled = souls < slot.MaxSpendAmount;
            MinusEnabled = souls > slot.MinSpendAmount;
            UpdateCanStart(dependencies.Currencies.Souls);
        }

        /// <summary>
        /// Having exactly the planned souls is enough. Called after a change of the minion, the
        /// plan or the souls, since each can change the result.
        /// </summary>
        void UpdateCanStart(long souls) => IsStartButtonEnabled = slot.CanStart && souls >= slot.AddedSouls;
    }
}
