namespace Brindlefog;

/// <summary>
/// The artefacts that no minion wears. Moves them into slots and back: each artefact is either here or in exactly one slot.
/// An artefact changes its saved data in place, so upgrades are saved wherever it is.
/// </summary>
public sealed class Artefacts : ViewModel
{
    readonly ArtefactsData artefactsData;
    readonly ArtefactGenerator artefactGenerator;
    readonly ObservableList<Artefact> artefacts;

    public Artefacts(ArtefactsData artefactsData, ArtefactGenerator artefactGenerator)
    {
        this.artefactsData = artefactsData;
        this.artefactGenerator = artefactGenerator;
        artefacts = new(artefactsData.Artefacts.Select(artefactGenerator.Generate));
        ArtefactCount = artefacts.Count;
    }

    /// <summary>The number is the index in <see cref="AllArtefacts"/>.</summary>
    public event Action<Artefact, int>? OnItemAdded
    {
        add => artefacts.OnAdded += value;
        remove => artefacts.OnAdded -= value;
    }

    public event Action<Artefact>? OnItemRemoved
    {
        add => artefacts.OnRemoved += value;
        remove => artefacts.OnRemoved -= value;
    }

    public IReadOnlyObservableList<Artefact> AllArtefacts => artefacts;

    public int ArtefactCount { get; private set => setProperty(ref field, value); }

    /// <summary>Creates the artefact of a seed without adding it.</summary>
    public ArtefactData? GenerateArtefact(int seed, Rarity rarity) => artefactGenerator.Generate(seed, rarity);

    public ArtefactData? GenerateRandomArtefact(int seed) => artefactGenerator.Generate(seed);

    /// <summary>Adds an artefact that the player has just won. Statistics count it.</summary>
    public void GainArtefact(ArtefactData data)
    {
        var previousCount = ArtefactCount;
        AddToInventory(artefactGenerator.Generate(data));
        onPropertyChanged(nameof(AllArtefacts));
        onPropertyChanged(nameof(GainArtefact), this, ArtefactCount, previousCount);
    }

    public void Add(Artefact artefact)
    {
        if (artefacts.Contains(artefact))
            return;
        AddToInventory(artefact);
        onPropertyChanged(nameof(AllArtefacts));
    }

    public void Remove(Artefact artefact)
    {
        if (!artefacts.Contains(artefact))
            return;
        RemoveFromInventory(artefact);
        onPropertyChanged(nameof(AllArtefacts));
    }

    /// <summary>Removes an artefact from this minion or from the inventory. Returns false if it was already gone.</summary>
    public bool Remove(Artefact artefact, IAvatar? avatar)
    {
        if (avatar?.ArtefactSlots.FirstOrDefault(slot => slot.Artefact == artefact) is { } slot)
        {
            slot.RemoveArtefact();
            return true;
        }
        if (!artefacts.Contains(artefact))
            return false;
        Remove(artefact);
        return true;
    }

    /// <summary>Puts an artefact from the inventory into a slot. The one that was there returns to the inventory.</summary>
    public void AddToSlot(Artefact? artefact, ArtefactSlot? artefactSlot)
    {
        if (artefact is null || artefactSlot is not { LockType: ArtefactSlot.Type.Unlocked } || !artefacts.Contains(artefact))
            return;
        RemoveFromInventory(artefact);
        if (artefactSlot.Artefact is { } worn)
            AddToInventory(worn);
        artefactSlot.AddArtefact(artefact);
        Sounds.Play("Artifact_Equip");
        onPropertyChanged(nameof(AllArtefacts));
    }

    public void RemoveFromSlot(ArtefactSlot? artefactSlot)
    {
        if (artefactSlot is not { LockType: ArtefactSlot.Type.Unlocked, Artefact: { } worn } || artefacts.Contains(worn))
            return;
        AddToInventory(worn);
        artefactSlot.RemoveArtefact();
        onPropertyChanged(nameof(AllArtefacts));
    }

    /// <summary>Swaps the artefacts of two slots.</summary>
    public void TransferSlots(ArtefactSlot? sourceSlot, ArtefactSlot? targetSlot)
    {
        if (sourceSlot is not { LockType: ArtefactSlot.Type.Unlocked, Artefact: { } moved }
            || targetSlot is not { LockType: ArtefactSlot.Type.Unlocked })
            return;
        var replaced = targetSlot.Artefact;
        targetSlot.Artefact = moved;
        sourceSlot.Artefact = replaced;
        Sounds.Play("Artifact_Equip");
    }

    void AddToInventory(Artefact artefact)
    {
        artefactsData.Artefacts.Add(artefact.Data);
        artefacts.Add(artefact);
        ArtefactCount = artefacts.Count;
    }

    void RemoveFromInventory(Artefact artefact)
    {
        artefactsData.Artefacts.Remove(artefact.Data);
        artefacts.Remove(artefact);
        ArtefactCount = artefacts.Count;
    }
}
