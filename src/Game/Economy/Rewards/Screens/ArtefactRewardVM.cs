/*
 * Shows an Artefact built from the given data and disposes it with the view model, while Take
 * hands the data itself to Rewards.
 */
namespace Brindlefog;

public sealed class ArtefactRewardVM(ArtefactData artefact, SeededReward seededReward, ArtefactProgressionConfig progression, Rewards rewards, IViews views)
    : CardRewardVM(views, seededReward, rewards.SetNextArtefactRewardRerolls)
{
    public Artefact Artefact { get; } = new(artefact, progression);

    protected override void Take() => rewards.Reward(artefact);

    protected override void onDispose()
    {
        base.onDispose();
        Artefact.Dispose();
    }
}
