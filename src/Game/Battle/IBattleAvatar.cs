namespace Brindlefog.Battle;

/// <summary>A minion in a fight.</summary>
public interface IBattleAvatar;
