namespace Brindlefog.Framework;

/// <summary>
/// Drawing order of everything in front of the pages, from bottom to top. On the stack of <see cref="Views"/>, a view is in front of those
/// that were opened before it, whatever their layers.
/// </summary>
public static class Layers
{
    public const int PageSnapshot = 500;

    /// <summary>The player's currencies and the running boosts.</summary>
    public const int CurrencyBar = 1000;

    /// <summary>The result of a battle: above the currency bar, but below any popup about it.</summary>
    public const int BelowPopups = 2999;

    public const int Popups = 3000;

    /// <summary>Rewards that fly out of a popup to the currency bar, and the currency bar itself meanwhile.</summary>
    public const int FlyingCoins = 3001;

    public const int Films = 3002;

    /// <summary>The dragged item. It is above popups that explain where to drop it.</summary>
    public const int Dragged = 3003;

    /// <summary>The player has a negative balance and must settle it before playing on.</summary>
    public const int Debt = 9000;

    public const int AccountDeletion = 9002;

    /// <summary>The message that an achievement needs a pass from the shop, and the question before switching to another account.</summary>
    public const int AccountMessages = 9010;

    public const int FailedAccountSwitch = 9011;

    /// <summary>Questions before the game restarts in another language, or with an account of an outside service.</summary>
    public const int RestartQuestions = 10000;

    public const int Ban = 30000;

    /// <summary>The loading screen and its messages.</summary>
    public const int Loading = 30000;

    /// <summary>Blocks all input during a request to the server.</summary>
    public const int LoadingOverlay = 30050;

    /// <summary>Messages and questions during start-up.</summary>
    public const int StartUpQuestions = 30100;

    public const int Splash = 40000;
}
