namespace Gallery;

/// <summary>Artefacts of every rarity, some of them worn.</summary>
static class SampleArtefacts
{
    static readonly Rarity[] rarities = [Rarity.UltraRare, Rarity.Epic, Rarity.Rare, Rarity.Common, Rarity.Epic, Rarity.Rare, Rarity.Common];

    /// <summary>Gives the player this many artefacts. Minions with open slots wear the first ones.</summary>
    public static void Fill(Features features, int count = 30)
    {
        var artefacts = features.Artefacts;
        for (var i = 0; i < count; i++)
        {
            var data = artefacts.GenerateArtefact(i + 3, rarities[i % rarities.Length])!;
            data.Level = 1 + i * 5 % 26;
            artefacts.GainArtefact(data);
        }
        foreach (var slot in features.Avatars.AllAvatars.SelectMany(avatar => avatar.ArtefactSlots).Take(9).Where((_, index) => index % 2 == 0))
        {
            slot.Unlock();
            artefacts.AddToSlot(artefacts.AllArtefacts[0], slot);
        }
    }
}
