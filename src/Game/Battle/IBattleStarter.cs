namespace Brindlefog;

public interface IBattleStarter
{
    void StartBattle(IBattleSettings settings);
}
