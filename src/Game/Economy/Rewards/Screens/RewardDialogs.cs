/*
 * Turns changes of the next reward of each kind into dialogs. The binding maps a property name, or
 * the name of a reroll method, to a handler, which builds the view model. Show then puts it in
 * place of the current one in the dialog field and navigates to it. ReopenDialog runs as a
 * registered update and brings that dialog back until another change replaces it or onDispose
 * clears it.
 */
namespace Brindlefog;

/// <summary>Opens a dialog for each offered reward, one after the other, and a new one after each reroll.</summary>
public sealed class RewardDialogs : ViewModel
{
    readonly Rewards rewards;
    readonly Ads ads;
    readonly Currencies currencies;
    readonly IViews views;
    readonly PropertyBinding binding;
    ViewModel? dialog;

    public RewardDialogs(Features features, IViews views)
    {
        (rewards, ads, currencies, this.views) = (features.Rewards, features.Ads, features.Currencies, views);
        var (avatars, artefacts, traps) = (features.Avatars, features.Artefacts, features.Traps);
        var progression = features.Config.Artefacts.Progression;
        binding = new PropertyBinding()
            .Register(nameof(rewards.NextCurrencyReward), () => ShowChest(rewards.NextCurrencyReward))
            .Register(nameof(rewards.NextAdFreeReward), () => ShowChest(rewards.NextAdFreeReward))
            .Register(nameof(rewards.NextProfileReward), () => ShowChest(rewards.NextProfileReward))
            .Register(nameof(rewards.NextPassReward), () => ShowChest(rewards.NextPassReward))
            .Register(nameof(rewards.NextTrapReward), () => Show(rewards.NextTrapReward, trap =>
                new TrapRewardVM(trap, traps.Find(trap.ID)!, rewards, views)))
            .Register(nameof(rewards.NextShardRewardGeneration), ShowShard)
            // Each reroll raises a change with the name of its method.
            .Register(nameof(rewards.SetNextShardRewardRerolls), ShowShard)
            .Register(nameof(rewards.NextArtefactRewardGeneration), ShowArtefact)
            .Register(nameof(rewards.SetNextArtefactRewardRerolls), ShowArtefact)
            .Register(nameof(rewards.NextEvolutionStoneReward), ShowStone)
            .Register(nameof(rewards.SetNextEvolutionStoneRewardRerolls), ShowStone)
            .Bind(rewards);
        features.AddUpdate(nameof(RewardDialogs), _ => ReopenDialog());

        // The argument only decides whether a dialog opens; the content comes from rewards.Chest.
        void ShowChest(object? reward) => Show(reward, _ =>
        {
            // Read once, so that the items shown and the chest credited later are the same object.
            var chest = rewards.Chest;
            return new ChestRewardVM(RewardItem.Of(chest), () => rewards.Reward(chest), views);
        });

        // A reroll never gives the same minion again.
        void ShowShard() => Show(rewards.NextShardRewardGeneration, reward =>
            new ShardRewardVM(reward.GenerateShard(avatars, (dialog as ShardRewardVM)?.Shard)!, reward, avatars, rewards, views));

        void ShowArtefact() => Show(rewards.NextArtefactRewardGeneration, reward =>
            new ArtefactRewardVM(reward.GenerateArtefact(artefacts)!, reward, progression, rewards, views));

        void ShowStone() => Show(rewards.NextEvolutionStoneReward, reward =>
            new EvolutionStoneRewardVM(reward.GenerateEvolutionStone(), reward, rewards, views));
    }

    protected override void onDispose()
    {
        // Comes first, so that no change can open another dialog during disposal.
        binding.Free(rewards);
        dialog?.Dispose();
        dialog = null;
    }

    /// <summary>Reopens the dialog if the player has left without taking the reward, which would block all others.</summary>
    void ReopenDialog()
    {
        // With nothing on top, or a screen that can't be interrupted, this waits for a later
        // update.
        if (dialog is not null && !views.IsOnStack(dialog) && views.GetTop() is not (null or IUninterruptibleScreen { IsUninterruptible: true }))
            views.NavigateTo(dialog);
    }

    void Show<T>(T? reward, Func<T, ViewModel> create) where T : class
    {
        // The field must keep the old dialog while create runs: ShowShard reads its Shard there.
        // If that was minion 7, GenerateShard gets 7 as the one to exclude. Disposing or clearing
        // it earlier would lose this.
        var previous = dialog;
        dialog = reward is null ? null : create(reward);
        previous?.Dispose();
        (dialog as CardRewardVM)?.OfferAdReroll(ads, currencies);
        // A null reward only disposes the old dialog.
        if (dialog is not null)
            views.NavigateTo(dialog);
    }
}
