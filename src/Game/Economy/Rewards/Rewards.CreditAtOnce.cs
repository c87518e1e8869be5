/*
 * Empties the reward queues without a dialog. Update offers one reward through a Next property;
 * the matching Reward overload credits it, dequeues it, clears that property and saves.
 */
namespace Brindlefog;

public sealed partial class Rewards
{
    /// <summary>Once a frame, as long as no dialog shows what was won: credits all that waits.</summary>
    public void CreditAtOnce()
    {
        // Update offers nothing new while a reward is still offered, so the loop only advances
        // because Reward clears it. Without a forced reward, it also ends when no screen or an
        // uninterruptible one is on top, and the rest stays queued.
        for (Update(); AnyNextRewards; Update())
        {
            // Update drops shards and artefacts that generate null before it offers one, which the
            // ! below relies on.
            if (NextCurrencyReward is { } currency)
                Reward(currency);
            else if (NextShardRewardGeneration is { } shard)
                Reward(shard.GenerateShard(avatars)!);
            else if (NextArtefactRewardGeneration is { } artefact)
                Reward(artefact.GenerateArtefact(artefacts)!);
            else if (NextEvolutionStoneReward is { } stone)
                Reward(stone.GenerateEvolutionStone());
            else if (NextTrapReward is { } trap)
                Reward(trap);
            else if (NextAdFreeReward is { } adFree)
                Reward(adFree);
            else if (NextProfileReward is { } picture)
                Reward(picture);
            else if (NextPassReward is { } pass)
                Reward(pass);
        }
    }
}
