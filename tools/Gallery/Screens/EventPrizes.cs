/*
 * Lists the prizes of the first configured event raid in the dialog for ranked events.
 */
namespace Gallery;

/// <summary>What an event raid pays, as configured.</summary>
sealed class EventPrizes() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        var minions = new AvatarGenerator(Sample.Read<AvatarsConfig>("avatars"), new ArtefactGenerator(new ArtefactsConfig()));
        // The dialog needs avatars besides the rewards, so they are built here from empty parts
        // around the sample avatar configuration.
        var avatars = new Avatars(
            new(), new(), new PublicGameData(), new(), minions, new SquadGenerator(minions, new Battleground(new RandomGenerator(1))), () => 5, () => 22, () => false);
        var raid = Sample.Read<RaidsConfig>("raids").EventRaids[0];
        return shell.Show(shell.Home(), new RankedEventRewardListDialog.VM(Brindlefog.Framework.Localizer.L(raid.Name), raid.Rewards, avatars, shell.Views));
    }
}
