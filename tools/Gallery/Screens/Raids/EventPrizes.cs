/*
 * Shows the reward list of the first configured event raid, with the raid's localized name as its
 * title.
 */
namespace Gallery;

/// <summary>The rewards of an event raid.</summary>
sealed class EventPrizes() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        var raid = shell.Features.Config.Raids.EventRaids[0];
        return shell.Show(shell.Home(), new RankedEventRewardListDialog.VM(Localizer.L(raid.Name), raid.Rewards, shell.Features.Avatars, shell.Views));
    }
}
