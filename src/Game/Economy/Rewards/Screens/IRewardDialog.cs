namespace Brindlefog;

/// <summary>Common to all reward dialogs, whatever their view model.</summary>
interface IRewardDialog
{
    bool IsActiveInTree { get; }
}
