namespace Brindlefog;

/// <summary>One of the two, whatever it shows.</summary>
interface IRewardDialog
{
    bool IsActive { get; }
}
