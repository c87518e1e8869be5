namespace Brindlefog;

/// <summary>What the player may have done before a lesson asks for it.</summary>
public enum TutorialCondition
{
    None,

    /// <summary>The map is open.</summary>
    IsHome,

    /// <summary>In the armoury, or worn by a minion.</summary>
    HasArtefact,

    /// <summary>The minion of the lessons can wear an artefact, or another one already does.</summary>
    HasPocket,

    WearsArtefact,
}
