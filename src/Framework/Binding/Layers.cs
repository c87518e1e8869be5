namespace Brindlefog.Framework;

/// <summary>
/// What lies above what, from the pages upwards, which have no layer. A window is never covered by what was open before it,
/// whatever their layers are.
/// </summary>
public static class Layers
{
    /// <summary>The page that was just left, as it fades away over the new one.</summary>
    public const int FormerPage = 500;

    /// <summary>The purse and the running boosts.</summary>
    public const int Purse = 1000;

    /// <summary>The result of a fight covers the purse, but whoever has something to say about it says it in front.</summary>
    public const int BelowPopups = 2999;

    public const int Popups = 3000;

    /// <summary>What flies to the purse out of a popup, and the purse that it flies to.</summary>
    public const int FlyingCoins = 3001;

    public const int Films = 3002;

    /// <summary>What hangs on the pointer, also above whoever explains where it belongs.</summary>
    public const int Dragged = 3003;

    /// <summary>Nobody plays on before it is paid.</summary>
    public const int Debt = 9000;

    public const int AccountDeletion = 9002;

    /// <summary>A pass that is missing, or another account on this computer.</summary>
    public const int Hurdles = 9010;

    public const int FailedTransfer = 9011;

    /// <summary>Another language, and accounts with outside services.</summary>
    public const int NewStarts = 10000;

    public const int Ban = 30000;

    /// <summary>The loading screen lies above all screens of the game.</summary>
    public const int Loading = 30000;

    /// <summary>The server is thinking, and nobody presses anything.</summary>
    public const int Waiting = 30050;

    /// <summary>What the start-up has to say or to ask.</summary>
    public const int StartUpQuestions = 30100;

    public const int Splash = 40000;
}
