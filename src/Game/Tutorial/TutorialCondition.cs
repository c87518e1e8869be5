namespace Brindlefog;

/// <summary>What somebody may have done by himself before a lesson asks for it.</summary>
public enum TutorialCondition
{
    None,

    /// <summary>The map is open.</summary>
    IsHome,

    /// <summary>In the armoury, or on somebody.</summary>
    HasArtefact,

    /// <summary>The minion of the lessons can wear one, or another wears one already.</summary>
    HasPocket,

    WearsArtefact,
}
