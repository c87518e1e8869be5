/*
 * Runs the reward dialogs in a live game and checks that each queued reward reaches the save once,
 * however the player leaves the dialog. The nested `Game` node joins a `TestGame`, its views and
 * the `RewardDialogs` on the stage, and its update passes stage time to the features, so offers
 * and dialogs appear while a test waits. `Restart` returns a new `Game` built from a copy of the
 * save, and the caller has to go on with that one. `Home` is the lowest screen, so finding it on
 * top means that no dialog is open.
 */
namespace Brindlefog.Tests;

public sealed class RewardDialogsTests : IDisposable
{
    readonly TestStage stage = new() { DrawsFrames = false };

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("turns and takes")]
    [InlineData("clicks beside it")]
    [InlineData("leaves with Escape")]
    [InlineData("hammers on Escape")]
    [InlineData("clicks in a hurry")]
    [InlineData("restarts the game again and again")]
    public void Every_reward_is_credited_exactly_once_however_its_dialog_is_closed(string player)
    {
        var game = new Game(stage);
        // Queues eight kinds of reward at once, so the player has to get through each kind of
        // dialog in one run.
        game.TestGame.Rewards.Enqueue(new RewardConfig
        {
            CurrencyBoni = { new(Currency.Gold, 100, 20) },
            AvatarBoni = { new(Rarity.Common, AvatarFaction.All, AvatarType.All, 5, shardId: 3) },
            ArtefactBoni = { new(Rarity.Epic, 1) },
            AdFreeBoni = { new(60) },
            ProfileBoni = { new([1, 2], [3]) },
            PassBoni = { new([PassType.SOUL]) },
            TrapBoni = { new(2, 4) },
            EvolutionStoneBoni = { new(EvolutionStoneType.All, 6) },
        });
        // At .05 seconds a step this allows 45 seconds. The first 20 steps run in any case,
        // because nothing may be offered yet; after them the loop ends as soon as the queue is
        // empty.
        for (var step = 0; step < 900 && (step < 20 || game.IsOffered); step++)
        {
            switch (player)
            {
                // Acts once a second. A click does nothing if its target is missing, so both are
                // tried without asking which state the dialog is in.
                case "turns and takes" when step % 20 == 0:
                    game.Click<TextButton>(button => button.Color == ButtonColor.Gold);
                    game.Click<RevealCard>(card => !card.IsRevealed);
                    break;
                case "clicks beside it" when step % 10 == 0:
                    // Takes nothing that can be rerolled, so the button is clicked now and then.
                    stage.Click(new Vector2(300, 700));
                    // 90 is a multiple of ten and so passes the guard of the case. This happens
                    // once in 100 steps, or every five seconds.
                    if (step % 100 == 90)
                        game.Click<TextButton>(button => button.Color == ButtonColor.Gold);
                    break;
                // Presses Escape every two seconds. In the steps between, no case matches and only
                // time passes.
                case "leaves with Escape" when step % 40 == 0:
                case "hammers on Escape":
                    stage.PressKey(Key.Escape);
                    break;
                case "clicks in a hurry":
                    // The button that takes the reward.
                    stage.Click(new Vector2(1420, 1080 - 936));
                    break;
                case "restarts the game again and again":
                    stage.PressKey(Key.Escape);
                    // Every fortieth step, the first included, kills the game right after Escape,
                    // while a dialog may still be closing. A reward credited before that must not
                    // be offered again, and one not yet credited must not be lost.
                    if (step % 40 != 0)
                        break;
                    game = game.Restart();
                    break;
            }
            stage.Wait(.05);
        }

        var save = game.TestGame.Save;
        // Gold is the amount of 100 plus the bonus of 20. The colours of the six stones are
        // random, so only their sum is known.
        Assert.Equal(
            (120, 6, 5, 1, 4),
            (save.Currency.Gold, save.Currency.EvolutionBlue + save.Currency.EvolutionYellow + save.Currency.EvolutionRed,
                game.TestGame.Avatars.AllAvatars.Single().Shards, game.TestGame.Artefacts.ArtefactCount, save.Traps.GetAmountOfTrapType(2)));
        Assert.Equal([PassType.SOUL], save.Achievements.OwnedPasses);
        // Some of the 60 seconds may have run down while the dialogs were open.
        Assert.InRange(game.TestGame.Ads.RemainingAdsFreeDuration.TotalSeconds, 1, 60);
        Assert.Equal([1, 2, 3], [.. save.Profile.UnlockedProfilePictures, .. save.Profile.UnlockedProfileFrames]);
        Assert.IsType<Home>(game.Views.GetTop());
    }

    [Fact]
    public void Rewards_without_a_card_are_shown_together_in_one_chest()
    {
        var game = new Game(stage);
        game.TestGame.Rewards.Enqueue(new RewardConfig { CurrencyBoni = { new(Currency.Gold, 100), new(Currency.Diamond, 5) }, ProfileBoni = { new([1], []) } });
        game.TestGame.Rewards.Enqueue(new CurrencyData(Currency.Gold, 20));
        stage.Wait(1);
        // The gold of both queued rewards is merged into one item, 100 + 20 = 120. The profile
        // picture has no amount and so an empty text.
        Assert.Equal(["120", "5", ""], Assert.IsType<ChestRewardVM>(game.Views.GetTop()).Items.Select(item => item.Text));
        game.Click<TextButton>(button => button.Color == ButtonColor.Gold);
        stage.Wait(1);
        Assert.IsType<Home>(game.Views.GetTop());
        Assert.Equal((120, 5), (game.TestGame.Currencies.Gold, game.TestGame.Currencies.Diamonds));
    }

    [Fact]
    public void A_reward_can_be_rerolled_until_no_rerolls_are_left_and_survives_a_restart()
    {
        var game = new Game(stage);
        RewardAvatarConfig[] packs = [new(Rarity.Common, AvatarFaction.All, AvatarType.All, 3), new(Rarity.Epic, AvatarFaction.All, AvatarType.All, 3)];
        game.TestGame.Rewards.Enqueue(packs[0], packs);
        game.TestGame.Rewards.Enqueue(new RewardEvolutionStoneConfig(EvolutionStoneType.All, 2));

        // The numbers are the rerolls left in each round, noted before the reroll: shards start
        // with three and stones with one.
        Assert.Equal([3, 2, 1, 0], RerollAll<ShardRewardVM>(reward => reward.Shard.ShardId));
        Assert.Equal([1, 0], RerollAll<EvolutionStoneRewardVM>(reward => (int)reward.Stone));

        List<int> RerollAll<T>(Func<T, int> getContent) where T : CardRewardVM
        {
            List<int> remaining = [];
            // Minus one equals no content that is shown, so the first comparison passes.
            for (var previous = -1; ;)
            {
                stage.Wait(.2);
                var shown = Assert.IsType<T>(game.Views.GetTop());
                Assert.NotEqual(previous, getContent(shown));
                previous = getContent(shown);

                // Restarting before each reroll proves that the current content and the number of
                // rerolls are in the save, not just in the dialog.
                game = game.Restart();
                stage.Wait(.2);
                shown = Assert.IsType<T>(game.Views.GetTop());
                Assert.Equal(previous, getContent(shown));
                remaining.Add(shown.RemainingRerolls);

                // Rerolls while the card still turns. The next card must be face down all the same.
                shown.Reveal();
                stage.Wait(.1);
                shown.Reroll();
                // `shown` keeps the count it had before the reroll, so the round that noted 1 goes
                // on. Only the round that noted 0 ends here, by closing the dialog and taking the
                // reward.
                if (shown.RemainingRerolls == 0)
                {
                    shown.Close();
                    return remaining;
                }
                stage.Wait(1);
                Assert.False(game.Views.FindDescendants<RevealCard>(onlyActive: true).Single().IsRevealed);
            }
        }
    }

    [Fact]
    public void A_closing_reward_dialog_does_not_close_a_popup_above_it()
    {
        var game = new Game(stage);
        game.TestGame.Rewards.Enqueue(new RewardTrapConfig(1, 1));
        stage.WaitUntil(() => game.IsOffered);
        stage.PressKey(Key.Escape);
        // Opened while the dialog is still closing after Escape, so the dialog finds another
        // screen above it when it is done.
        var news = new PopupUI.VM("News", "Stop the press!", []);
        game.Views.NavigateTo(news);
        stage.Wait(2);
        Assert.True(game.Views.IsTop(news));
        // The trap is held back as long as the popup covers the dialog, and credited once the
        // popup has gone.
        Assert.Equal(0, game.TestGame.Save.Traps.GetAmountOfTrapType(1));
        game.Views.NavigateBack(news);
        stage.Wait(.1);
        Assert.Equal(1, game.TestGame.Save.Traps.GetAmountOfTrapType(1));
    }

    [Fact]
    public void A_reward_dialog_opens_again_if_the_player_leaves_without_taking_the_reward()
    {
        var game = new Game(stage);
        game.TestGame.Rewards.Enqueue(new RewardTrapConfig(1, 1));
        stage.WaitUntil(() => game.IsOffered);
        // Jumps to the home screen past the dialog. Nothing was taken, so the reward is still
        // queued and its dialog opens again, whereas Escape below takes it.
        game.Views.NavigateBack(typeof(Home));
        stage.Wait(.5);
        Assert.IsType<TrapRewardVM>(game.Views.GetTop());
        stage.PressKey(Key.Escape);
        stage.Wait(2);
        Assert.IsType<Home>(game.Views.GetTop());
        Assert.Equal(1, game.TestGame.Save.Traps.GetAmountOfTrapType(1));
    }

    /// <summary>
    /// Five shards recruit this minion. 0 + 1 is its first shard and 2 + 3 reaches five, so both
    /// are new; 1 + 3 stops at four, and with 5 + 5 it was recruited before.
    /// </summary>
    [Theory]
    [InlineData(0, 1, true)]
    [InlineData(1, 3, false)]
    [InlineData(2, 3, true)]
    [InlineData(5, 5, false)]
    public void A_minion_is_marked_as_new_with_its_first_shard_and_when_it_is_recruited(int before, int gained, bool isNew)
    {
        var game = new TestGame();
        if (before > 0)
            game.Gain(3, before);
        Assert.Equal(isNew, new RevealedShardView.VM(game.Avatars, 3, gained).IsNew);
        // After a fight the shards have already been credited.
        game.Gain(3, gained);
        // The minion now owns the gained shards too, so the view model has to reckon back to the
        // number before them to reach the same answer.
        Assert.Equal(isNew, new RevealedShardView.VM(game.Avatars, 3, gained, areCredited: true).IsNew);
    }

    /// <summary>A running game with its reward dialogs on the stage.</summary>
    sealed class Game : Node
    {
        readonly TestStage stage;
        readonly RewardDialogs dialogs;

        /// <summary>
        /// The views come first because the game and the dialogs both need them. The node is on the
        /// stage before the home screen opens.
        /// </summary>
        public Game(TestStage stage, SaveData? save = null)
        {
            this.stage = stage;
            this.Fill();
            Add(Views = new Views());
            TestGame = new TestGame(save, views: Views);
            dialogs = new RewardDialogs(TestGame.Features, Views);
            stage.Show(this);
            Views.NavigateTo(new Home());
        }

        public TestGame TestGame { get; }

        public Views Views { get; }

        /// <summary>
        /// Tells whether a reward is waiting to be taken, not whether its dialog is visible.
        /// </summary>
        public bool IsOffered => TestGame.Rewards.AnyNextRewards;

        /// <summary>Kills the game and starts it again from its save.</summary>
        public Game Restart()
        {
            // The save is copied before anything is torn down, so closing the old game can't
            // change what the new one starts from. The step lets the stage finish the removal
            // before the next game is shown.
            var save = TestGame.Save.Clone();
            dialogs.Dispose();
            Destroy();
            stage.Step();
            return new(stage, save);
        }

        public void Click<T>(Func<T, bool> predicate) where T : Node
        {
            // Clicks nothing if no active node matches, which the step loop above relies on.
            if (Views.FindDescendants<T>(onlyActive: true).FirstOrDefault(node => node.IsActiveInTree && predicate(node)) is { } target)
                stage.Click(target);
        }

        protected override void OnUpdate() => TestGame.Features.Update(Stage!.Loop.DeltaTime);
    }

    [VMView<HomeView>]
    sealed class Home : ViewModel;

    sealed class HomeView : View<Home>;
}
