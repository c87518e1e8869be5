namespace Brindlefog;

/// <summary>An artefact's title on all screens: level and name, with a colour tag for the rarity.</summary>
static class ArtefactTitle
{
    /// <param name="level">That of the artefact. An argument, because <c>observe</c> only notices properties that its lambda names.</param>
    public static string Format(Artefact artefact, int level)
    {
        var color = RarityColor.Get(artefact.Rarity).Text;
        var name = Artefact.TryLocalizeArtefact(artefact);
        return $"{Localizer.LocalizeFormatted(LC.LEVEL_SHORT, level)} - <color=#{color.Red:X2}{color.Green:X2}{color.Blue:X2}>{name}";
    }
}
