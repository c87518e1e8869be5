namespace Brindlefog;

/// <summary>Who can call helpers into a fight. They profit from the artefacts of the one who called them.</summary>
public interface ISummoningSource : IArtefactSource
{
    /// <summary>How many helpers of this source are in the fight.</summary>
    int Summons { get; }

    void Summon(int shardId, int evolutionLevel, Func<IBattleAvatar, int> levelFnc, Vector3 summonPosition);
}
