namespace Brindlefog.Battle;

public interface IBattleStarter
{
    void StartBattle(IBattleSettings settings);
}
