/*
 * Drives the view models and views of the guild screens against a test server and checks what the
 * player sees, what is charged and what the server stores. Players come from the shared session,
 * which also holds the stack of open views and the stage that simulates time, clicks and keys.
 * Server answers arrive later, so tests call WaitUntil before they compare results, and Stage.Wait
 * before they click on a view that has just appeared. Some tests use a view model alone, others
 * show the real view.
 */
using Brindlefog.Guilds;

namespace Brindlefog.Tests;

/// <summary>The guild screens with a real server, without a connection, and with double clicks.</summary>
public sealed class GuildScreensTests : IDisposable
{
    readonly GuildTestSession session = new();

    public void Dispose() => session.Dispose();

    [Fact]
    public void A_double_click_donates_once_and_an_unanswered_donation_clears_the_amount()
    {
        var player = session.AddPlayer();
        player.CreateGuild();
        var donations = new MyGuildDonationsUI.VM(player.Guilds, player.Features.Currencies, session.Views);
        donations.ChangeSpendAmount(300);
        donations.ConfirmSpending();
        // The first donation is still under way, so this call must have no effect.
        donations.ConfirmSpending();
        session.WaitUntil(() => !donations.IsDonating);
        // 10,000 diamonds minus 100 for creating the guild and 300 for one donation.
        Assert.Equal((9_600, 300, "0"), (player.Diamonds, player.Guild.CurrentBalance, donations.SpendAmountText));

        // The flag alone affects new connections. The cut ends the existing one, which would
        // otherwise still deliver the donation.
        player.Proxy.RefusesConnections = true;
        player.Proxy.Cut();
        donations.ChangeSpendAmount(100);
        donations.ConfirmSpending();
        session.WaitUntil(() => !donations.IsDonating);
        // The unanswered donation stays charged, as it may have arrived. The amount goes back to 0
        // so that another click doesn't donate it again.
        Assert.Equal((9_500, "0"), (player.Diamonds, donations.SpendAmountText));
    }

    [Fact]
    public void A_double_click_donates_only_once_to_skip_the_wait_for_the_boss()
    {
        var player = session.AddPlayer();
        player.CreateGuild();
        // The improvement costs 400, which leaves the guild with 1 diamond.
        session.Run(player.Guilds.PayForDonationAsync(401));
        player.BuyImprovement(GuildImprovements.BossFights);
        var bossScreen = new MyGuildBossUI.VM(new(player.Features, session.Views) { EditSquad = () => { } }, () => { });
        Assert.Equal((MyGuildBossUI.BossState.Waiting, true, 1), (bossScreen.State, bossScreen.CanDonate, player.Guild.CurrentBalance));
        bossScreen.Donate();
        // A second donation would leave a balance above 0 after the boss has been skipped.
        bossScreen.Donate();
        session.WaitUntil(() => bossScreen.CanSkip);
        session.WaitUntil(() =>
        {
            // Runs again with each check until the boss is active. The repeated calls must not be
            // charged either, or the sums below would be wrong.
            bossScreen.SkipWaitingTime();
            return bossScreen.State == MyGuildBossUI.BossState.Active;
        });
        // Skipping costs 125, and the guild had 1.
        Assert.Equal((0, 9_900 - 401 - 124), (player.Guild.CurrentBalance, player.Diamonds));
    }

    [Fact]
    public void A_slow_double_click_buys_only_one_level_of_an_improvement()
    {
        var player = session.AddPlayer();
        player.CreateGuild();
        session.Run(player.Guilds.PayForDonationAsync(1000));
        session.Stage.Window.Resize(1920, 1080);
        // The double click is caught in the view, so this test needs the real screen and a known
        // window size rather than the view model.
        session.Views.NavigateTo(new GuildImprovementsPurchaseUI.VM(player.Guilds, player.Features.Currencies, session.Views));
        session.Stage.Wait(1);
        var buy = session.Views.FindDescendants<GuildImprovementItemUI>().First().FindDescendants<TextButton>(onlyActive: true).Single();
        session.Stage.Click(buy);
        // The first level costs 100. By now the purchase is complete, so a click is no longer
        // stopped by a request under way.
        session.WaitUntil(() => player.Guild.CurrentBalance == 900);
        session.Stage.Wait(.5);
        // Clicks the spot where the button was, as a player would who is still clicking. Half a
        // second after the purchase this must not buy the next level.
        session.Stage.Click(buy.CanvasCenter);
        session.Stage.Wait(1);
        // The next level costs 250.
        session.Stage.Click(buy);
        session.WaitUntil(() => player.Guild.CurrentBalance < 900);
        // 900 minus 250 for the second level, bought by the last click after a longer pause.
        Assert.Equal(650, player.Guild.CurrentBalance);
    }

    [Fact]
    public void A_boss_unknown_to_this_version_disables_only_the_boss_screen()
    {
        var admin = session.AddPlayer();
        admin.CreateGuild();
        session.Run(admin.Guilds.PayForDonationAsync(500));
        admin.BuyImprovement(GuildImprovements.BossFights);
        var fight = admin.Guild.BossFight!;
        // Moves the boss ids by 1000 in this player's configuration, so that the boss chosen by
        // the server is not among them.
        var stranger = session.AddPlayer(config: ShippedConfiguration.Load(config =>
        {
            foreach (var boss in config["bosses"]!["bosses"]!.AsArray())
                boss!["id"] = (int)boss["id"]! + 1000;
        }));
        stranger.Join(admin);
        var myGuild = new MyGuildUI.VM(new(stranger.Features, session.Views) { EditSquad = () => { } });
        Assert.Equal((MyGuildBossUI.BossState.Unknown, false), (myGuild.GuildBossVM.State, myGuild.GuildBossVM.CanStart));
        Assert.Equal(2, myGuild.GuildOverviewVM.MembersEntries.Count);
        // If the stranger's game had changed or ended the fight, this sync would give it the
        // chance to tell the server.
        stranger.Sync();
        // The boss is still there for the other members.
        Assert.Equal(fight, admin.Sync()!.BossFight);
    }

    [Fact]
    public void The_last_member_is_told_how_many_diamonds_are_lost_by_leaving_the_guild()
    {
        var player = session.AddPlayer();
        player.CreateGuild();
        session.Run(player.Guilds.PayForDonationAsync(4711));
        // Leaving has to be confirmed first, so this call opens a popup.
        new MyGuildOverviewUI.VM(new(player.Features, session.Views) { EditSquad = () => { } }).LeaveGuild();
        Assert.Contains("4,711", Assert.IsType<PopupUI.VM>(session.Views.GetTop()).PopupText);
    }

    /// <summary>The server refuses the change, or doesn't answer.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_guild_form_stays_open_if_its_changes_cannot_be_saved(bool isUnreachable)
    {
        var player = session.AddPlayer();
        player.CreateGuild();
        var form = new EditGuildUI.VM(player.Guilds, player.Features.Currencies, session.Views);
        session.Views.NavigateTo(form);
        player.Proxy.RefusesConnections = isUnreachable;
        player.Proxy.Cut();
        // If the server is unreachable, the emblem is a valid one and the connection is the sole
        // reason to fail. Otherwise form 99, which doesn't exist, makes the server refuse.
        form.EditGuild("Tea, too.", isUnreachable ? player.Guild.PublicGuildProfile.Emblem! : new(99, 0, 0, 0, 0, 0));
        session.WaitUntil(() => session.Views.GetTop() is PopupUI.VM);
        session.Views.CloseTop();
        // Closing the message leads back to the same form, and the 100 diamonds for creating the
        // guild remain the only expense.
        Assert.Equal((form, 9_900), (session.Views.GetTop(), player.Diamonds));
    }

    [Fact]
    public void Diamonds_can_replace_missing_gold_if_a_guild_costs_gold()
    {
        // A new player doesn't have 5,000 gold, so creating the guild opens the popup that offers
        // to convert diamonds.
        var player = session.AddPlayer(config: ShippedConfiguration.Load(config =>
            config["guilds"]!["creationCost"] = new System.Text.Json.Nodes.JsonObject { ["gold"] = 5000 }));
        var form = new CreateGuildUI.VM(player.Guilds, player.Features.Currencies, session.Views);
        session.Views.NavigateTo(form);
        form.CreateGuild("Spoons", "", new(1, 2, 3, 4, 5, 0));
        session.Stage.Wait(1);
        session.Stage.Click(session.Views.FindDescendants<CurrencyConversionPopupUI>().Single().FindDescendants<TextButton>().Single());
        // The form closes itself once the guild exists. Before that, player.Guild may not be there
        // yet.
        session.WaitUntil(() => !session.Views.IsOnStack(form));
        Assert.Equal("Spoons", player.Guild.Name);
    }

    [Fact]
    public void The_member_lists_work_for_a_guild_without_an_admin()
    {
        var (admin, member) = (session.AddPlayer(), session.AddPlayer());
        admin.CreateGuild();
        member.Join(admin);
        // The ban removes the admin from the guild, and the member is left without anyone in that
        // role.
        session.Run(session.Server.Ban(admin.Id, Brindlefog.Server.Ban.Social));
        // The answer contains the current guild.
        session.Run(member.Guilds.SendBossKillResult(1, 1));
        Assert.Null(member.Guild.CurrentAdmin);
        var myGuild = new MyGuildUI.VM(new(member.Features, session.Views) { EditSquad = () => { } });
        // Both lists have to find the player's own entry without relying on an admin.
        Assert.Equal((true, true), (Assert.Single(myGuild.GuildBossVM.Members).IsOwn, Assert.Single(myGuild.GuildOverviewVM.MembersEntries).IsOwn));
    }

    [Fact]
    public void A_click_on_a_member_shows_the_profile_in_both_member_lists()
    {
        var player = session.AddPlayer();
        player.CreateGuild();
        var shown = new List<string>();
        var myGuild = new MyGuildUI.VM(new(player.Features, session.Views) { EditSquad = () => { }, ShowPlayer = shown.Add });
        Click(new GuildMemberEntryUI(), Assert.Single(myGuild.GuildOverviewVM.MembersEntries));
        Click(new GuildMemberBossFightUI(), Assert.Single(myGuild.GuildBossVM.Members));
        // One id from each list. A click that was handled twice would add a third.
        Assert.Equal([player.Id, player.Id], shown);

        // Shows a single row outside its list, so the width has to be set here. The row is
        // destroyed afterwards so that it can't catch the click meant for the next one.
        void Click<T>(View<T> row, T member) where T : ViewModel
        {
            row.Width = 600;
            row.Setup(member);
            session.Stage.Click(session.Stage.Show(row));
            row.Destroy();
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_kicked_player_is_told_when_opening_the_guild_screen(bool isKicked)
    {
        var (admin, member) = (session.AddPlayer(), session.AddPlayer());
        admin.CreateGuild();
        member.Join(admin);
        Assert.Equal(GuildResult.Done, session.Run(isKicked ? admin.Guilds.KickMember(member.Id) : member.Guilds.LeaveGuild()));
        // The message has to survive a restart, because a player may be kicked while the game is
        // closed.
        member.Restart();
        session.WaitUntil(() => member.Guilds.IsSynced);
        var screen = new GuildsUI.VM(new(member.Features, session.Views) { EditSquad = () => { }, ShowPlayer = _ => { }, FightBoss = _ => { } });
        screen.Resume();
        // Whoever left of his own accord gets no message.
        Assert.Equal(isKicked, session.Views.GetTop() is PopupUI.VM);
        if (isKicked)
            session.Views.CloseTop();
        // Opening the screen again must not repeat the message.
        screen.Resume();
        Assert.Null(session.Views.GetTop());
        screen.Dispose();
    }

    /// <summary>Opening another room at that moment sends a second request.</summary>
    [Fact]
    public void A_kicked_player_is_told_only_once()
    {
        var (admin, member) = (session.AddPlayer(), session.AddPlayer());
        admin.CreateGuild();
        member.Join(admin);
        var screen = new GuildsUI.VM(new(member.Features, session.Views) { EditSquad = () => { } });
        // The screen is already open when the player is kicked, so the news arrives through a sync
        // and not by opening it.
        screen.Resume();
        session.Run(admin.Guilds.KickMember(member.Id));
        // Both answers report that the player is no longer in the guild.
        session.Run(Task.WhenAll(member.Guilds.Sync(), member.Guilds.Sync()));
        Assert.IsType<PopupUI.VM>(session.Views.GetTop()).Close();
        // The screen itself was not put on the stack, so anything found here would be a second
        // message.
        Assert.Null(session.Views.GetTop());
        screen.Dispose();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_back_arrow_closes_the_guild_screen_with_and_without_a_guild(bool hasGuild)
    {
        var player = session.AddPlayer();
        if (hasGuild)
            player.CreateGuild();
        var guilds = new GuildsUI.VM(new(player.Features, session.Views) { EditSquad = () => { } });
        session.Views.NavigateTo(guilds);
        session.Stage.Wait(1);
        // The first round button of the top bar is the back arrow.
        session.Stage.Click(session.Views.FindDescendants<TopBar>(onlyActive: true).Single().FindDescendants<RoundButton>().First());
        Assert.Null(session.Views.GetTop());
        guilds.Dispose();
    }

    [Fact]
    public void A_guild_list_that_failed_to_load_can_be_loaded_again()
    {
        var player = session.AddPlayer();
        var overview = new GuildOverviewUI.VM(player.Guilds, player.Features.Currencies, session.Views);
        player.Proxy.RefusesConnections = true;
        player.Proxy.Cut();
        overview.Refresh();
        session.WaitUntil(() => overview.HasLoadFailed);

        player.Proxy.RefusesConnections = false;
        // No cut is needed this time: refused connections were closed at once, and the next
        // attempt opens a new one.
        overview.Refresh();
        session.WaitUntil(() => !overview.HasLoadFailed);
        Assert.Equal("TheSoftHammers", session.Run(overview.Entries.Get(0))!.NameText);
    }

    /// <summary>Told once for each attempt, and never for looking around.</summary>
    [Fact]
    public void A_banned_player_can_view_guilds_and_is_told_why_joining_is_not_possible()
    {
        var (admin, banned) = (session.AddPlayer(), session.AddPlayer());
        admin.CreateGuild();
        var guilds = new GuildsUI.VM(new(banned.Features, session.Views) { EditSquad = () => { } });
        session.Views.NavigateTo(guilds);
        var overview = guilds.GuildOverviewUIVM;
        // Happens after the screen was opened, so the game learns of the ban from the server's
        // refusal of the first attempt.
        session.Run(session.Server.Ban(banned.Id, Server.Ban.Social));

        // First the server refuses, then the game already knows.
        foreach (var _ in new[] { 1, 2 })
        {
            session.Run(overview.Entries.Get(0))!.ShowDetails();
            Assert.IsType<GuildDetailPopupUI.VM>(session.Views.GetTop()).Join();
            CloseBanMessage();
        }
        // The ban is known by now, so the message appears in place of the form for a new guild.
        overview.CreateGuild();
        CloseBanMessage();

        // Looking up guilds still works, and the second lookup shows that none of the attempts to
        // join succeeded.
        Assert.Equal("Spoons", session.Run(banned.Guilds.GetGuildForUser(admin.Id)).Guild!.Name);
        Assert.Null(session.Run(banned.Guilds.GetGuildForUser(banned.Id)).Guild);
        Assert.Same(guilds, session.Views.GetTop());
        guilds.Dispose();

        void CloseBanMessage()
        {
            session.WaitUntil(() => session.Views.GetTop() is PopupUI.VM);
            // Leaves time for a second message to appear, which would then be on top after the
            // first is closed.
            session.Stage.Wait(1);
            Assert.Equal(Localizer.L(LC.POPUP_TITLE_BANNED_SOCIAL), Assert.IsType<PopupUI.VM>(session.Views.GetTop()).TitleText);
            session.Views.CloseTop();
            // The popup with the guild's details must be gone as well, not just the message.
            Assert.Same(guilds, session.Views.GetTop());
        }
    }

    /// <summary>The oldest line is dropped for the newest, but a player who reads further up keeps his position until he leaves.</summary>
    [Fact]
    public void New_chat_messages_do_not_move_older_ones_that_the_player_is_reading()
    {
        var player = session.AddPlayer();
        var room = OpenChat(player);
        var messages = player.Chat.Messages;
        // Messages 0 to 19 are from one day and 20 to 29 from the next, so the list also contains
        // a change of date.
        for (var number = 0; number < 30; number++)
            messages.Add(new() { MessageID = $"{number}", Message = $"{number}", CreatedAt = new(2026, 5, 4 + number / 20, 12, 0, 0, DateTimeKind.Utc) });
        session.Stage.Wait(1);
        var lines = room.FindDescendants<ScrollArea>().First();
        // Scrolls away from the end. At the end the list would follow new messages.
        session.Stage.TurnWheel(lines, 5);
        session.Stage.Wait(1);
        var line = room.FindDescendants<DynamicFont>().First(text => text.Text == "25");
        var position = line.CanvasCenter;
        for (var number = 30; number < 33; number++)
        {
            messages.Add(new() { MessageID = $"{number}", Message = "now", CreatedAt = new(2026, 5, 5, 13, 0, 0, DateTimeKind.Utc) });
            // Adding at the end and removing at the start both change the content around the line.
            // It is checked after each single step, since a jump that is corrected a moment later
            // would be visible too.
            messages.RemoveAt(0);
            session.Stage.Step();
            Assert.Equal(position.Y, line.CanvasCenter.Y, .1f);
        }
        session.Stage.TurnWheel(lines, 1);
        // After two steps the scrolling is still under way, and the removal has to shift its
        // target along with the content.
        session.Stage.Step(2);
        messages.RemoveAt(0);
        session.Stage.Wait(1);
        // One turn of the wheel moves the content by 140, with or without a removed message.
        Assert.Equal(position.Y - 140, line.CanvasCenter.Y, 1f);

        room.Hide();
        session.Stage.Wait(1);
        room.Show();
        session.Stage.Wait(1);
        // Reopening the room starts at the newest message again.
        Assert.Equal(lines.LargestOffset, lines.Offset);
    }

    [Fact]
    public void The_chat_line_being_read_stays_visible_when_the_window_is_resized()
    {
        var player = session.AddPlayer();
        var room = OpenChat(player);
        // The long text wraps differently at each window width, so resizing changes the height of
        // all messages above the line.
        for (var number = 0; number < 60; number++)
            player.Chat.Messages.Add(new() { MessageID = $"{number}", Message = $"{number}" + string.Concat(Enumerable.Repeat(" and a pickled onion", 12)) });
        session.Stage.Wait(1);
        var lines = room.FindDescendants<ScrollArea>().First();
        session.Stage.TurnWheel(lines, 20);
        session.Stage.Wait(1);
        // Picks a message near the middle of the visible area, as one at the edge could leave it
        // through a small change of height.
        var line = room.FindDescendants<DynamicFont>()
            .First(text => text.Text.EndsWith("onion", StringComparison.Ordinal) && text.CanvasCenter.Y < lines.CanvasCenter.Y);
        foreach (var (width, height) in new[] { (1024, 768), (2560, 1080), (1920, 1080) })
        {
            session.Stage.Window.Resize(width, height);
            session.Stage.Wait(1);
            Assert.True(lines.Contains(line.CanvasCenter), $"{width} x {height}");
        }
    }

    /// <summary>Each emoji takes two <c>char</c>s.</summary>
    [Fact]
    public void Typing_hundreds_of_emojis_gives_a_message_that_the_server_accepts()
    {
        var player = session.AddPlayer();
        player.CreateGuild();
        session.WaitUntil(() => player.Chat.IsConnected);
        session.Stage.Click(OpenChat(player).FindDescendants<TextField>().Single());
        // 300 emojis are 600 chars. The field has to limit the text to what the server accepts,
        // without splitting an emoji in half.
        session.Stage.Type(string.Concat(Enumerable.Repeat("😀", 300)));
        session.Stage.PressKey(Key.Enter);
        // Messages typed here appear in the list after the server has taken them.
        session.WaitUntil(() => player.Chat.Messages.Count == 1);
    }

    [Fact]
    public void The_emblem_editor_offers_only_unlocked_parts_and_can_revert_changes()
    {
        var emblems = ShippedConfiguration.Shared.Guilds.Emblems;
        var editor = new GuildEmblemEditor(emblems, unlocked: [2], new(4, 0, 0, 0, 0, 0));
        editor.SwapForm(1);
        // Forms 5 to 8 are skipped because their collections are not unlocked.
        Assert.Equal(9, editor.Emblem.FormId);
        editor.SwapForm(-10);
        // Ten steps back from form 9 go past the first form, so the selection continues from the
        // end of the unlocked ones.
        Assert.Equal(3, editor.Emblem.FormId);
        Assert.True(editor.CanRevert);
        editor.RevertChanges();
        Assert.False(editor.IsEmblemModified);
        Assert.False(emblems.IsValidEmblem(new(99, 0, 0, 0, 0, 0)));
        // No emblem and an invalid emblem share one fallback picture, so a guild with an unknown
        // emblem can still be drawn.
        Assert.Same(emblems.GetPicture(null), emblems.GetPicture(new(99, 0, 0, 0, 0, 0)));
    }

    [Fact]
    public void A_new_configuration_changes_the_colours_of_emblems_that_were_shown_before()
    {
        // Both calls use the same emblem numbers. Pictures kept from the first configuration under
        // these numbers would give red again. The arrays are compared pixel by pixel.
        Assert.NotEqual(Draw("#ff0000"), Draw("#0000ff"));

        static uint[] Draw(string baseColor)
        {
            // One entry of each kind is enough, as the emblem drawn below uses index 0 throughout.
            var settings = new GuildEmblemSettings
            {
                EmblemCollections =
                [
                    new()
                    {
                        Forms = [new() { Picture = "shield" }],
                        Patterns = [new() { Picture = "quarters" }],
                        Icons = [new() { Picture = "teacup" }],
                        ColorPalettes = [new() { MainColor = baseColor, SecondaryColor = "#ffffff", HighlightColor = "#ffffff" }],
                    },
                ],
            };
            using var surface = SKSurface.Create(new SKImageInfo(64, 64));
            settings.GetPicture(new(0, 0, 0, 0, 0, 0)).Paint(surface.Canvas, SKRect.Create(64, 64));
            using var pixels = surface.PeekPixels();
            // The span points into the memory of the surface, which is released on return, so the
            // pixels have to be copied.
            return pixels.GetPixelSpan<uint>().ToArray();
        }
    }

    [Theory]
    [InlineData("<b>Bold</b>")]
    [InlineData("<sprite name=\"gold\">")]
    [InlineData("שלום <lt>")]
    public void Markup_in_a_name_is_shown_literally_within_a_text(string name)
    {
        // The name is escaped but the text around it is not: <b>miss</b> must still work as markup
        // and vanish from the laid-out text, while the tags in the name stay visible.
        var shown = new Label($"{Markup.Escape(name)} will <b>miss</b> you.").Layout.Text;
        // U+200E is an invisible mark for the writing direction. It may surround a name and is
        // ignored in the comparison.
        Assert.Equal($"{name} will miss you.", shown.Replace("\u200E", ""));
    }

    /// <summary>
    /// Puts the chat room on the stage without the guild screen around it. Setup comes before Show,
    /// so the room has its player's messages when it opens.
    /// </summary>
    MyGuildChatUI OpenChat(GuildTestPlayer player)
    {
        var room = session.Stage.Show(new MyGuildChatUI());
        room.Setup(new(player.Guilds, session.Views, _ => { }));
        room.Show();
        return room;
    }
}
