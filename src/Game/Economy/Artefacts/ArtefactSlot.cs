namespace Brindlefog;

/// <summary>A minion's slot for an artefact. Slots are unlocked in order, because only their number is saved.</summary>
public sealed class ArtefactSlot : ViewModel
{
    readonly ArtefactProgressionConfig progression;
    readonly ArtefactSlot? previous;
    readonly PropertyBinding artefactBinding;
    Type lockType;
    Artefact? artefact;

    public ArtefactSlot(
        int slotNumber, Type lockType, Artefact? artefact, ArtefactProgressionConfig progression, ArtefactSlot? previous = null)
    {
        SlotNumber = slotNumber;
        this.lockType = lockType;
        this.artefact = artefact;
        this.progression = progression;
        this.previous = previous;
        // Raises the artefact's changes here, too, such as that of its level.
        artefactBinding = new PropertyBinding(change => onPropertyChanged(change!.PropertyName, change.Obj)).Bind(artefact);
        if (previous is not null)
            previous.PropertyChanged += OnPreviousChanged;
    }

    public enum Type
    {
        /// <summary>The minion has too few shards for it.</summary>
        Locked = 0,
        /// <summary>Can be bought, but only after all slots before it.</summary>
        Unlockable = 1,
        Unlocked = 2,
    }

    /// <summary>From 0.</summary>
    public int SlotNumber { get; }

    public Type LockType
    {
        get => lockType;
        set
        {
            if (setProperty(ref lockType, value))
                onPropertyChanged(nameof(CanUnlock), this, CanUnlock);
        }
    }

    public bool CanUnlock => LockType == Type.Unlockable && previous is null or { LockType: Type.Unlocked };

    public CurrencyData UnlockCost => progression.GetSlotCost(SlotNumber);

    public Artefact? Artefact
    {
        get => artefact;
        set
        {
            if (artefact == value)
                return;
            artefactBinding.Free(artefact);
            setProperty(ref artefact, value);
            artefactBinding.Bind(artefact);
        }
    }

    public void AddArtefact(Artefact item) => Artefact = item;

    public void RemoveArtefact() => Artefact = null;

    /// <summary>Call this when the minion has enough shards for the slot.</summary>
    public void Aquire()
    {
        if (LockType == Type.Locked)
            LockType = Type.Unlockable;
    }

    /// <summary>Call this after the price was paid.</summary>
    public void Unlock()
    {
        if (CanUnlock)
            LockType = Type.Unlocked;
    }

    public void Upgrade() => Artefact?.Upgrade(1);

    protected override void onDispose()
    {
        artefactBinding.Free(artefact);
        if (previous is not null)
            previous.PropertyChanged -= OnPreviousChanged;
    }

    void OnPreviousChanged(object sender, PropertyChange change)
    {
        if (change.PropertyName == nameof(LockType) && LockType == Type.Unlockable)
            onPropertyChanged(nameof(CanUnlock), this, CanUnlock);
    }
}
