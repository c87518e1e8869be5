using Brindlefog.Guilds;

namespace Brindlefog.Tests;

/// <summary>The guild screens with a real server, without one, and with hasty players.</summary>
public sealed class GuildScreensTests : IDisposable
{
    readonly GuildTestSession village = new();

    public void Dispose() => village.Dispose();

    [Fact]
    public void A_double_click_donates_once_and_an_unanswered_donation_clears_the_amount()
    {
        var player = village.Enter();
        player.Found();
        var pot = new MyGuildDonationsUI.VM(player.Guilds, player.Features.Currencies, village.Views);
        pot.ChangeSpendAmount(300);
        pot.ConfirmSpending();
        pot.ConfirmSpending();
        village.Until(() => !pot.IsDonating);
        Assert.Equal((9_600, 300, "0"), (player.Diamonds, player.Guild.CurrentBalance, pot.SpendAmountText));

        player.Wire.RefusesConnections = true;
        player.Wire.Cut();
        pot.ChangeSpendAmount(100);
        pot.ConfirmSpending();
        village.Until(() => !pot.IsDonating);
        Assert.Equal((9_500, "0"), (player.Diamonds, pot.SpendAmountText));
    }

    [Fact]
    public void A_double_click_donates_only_once_to_skip_the_wait_for_the_boss()
    {
        var player = village.Enter();
        player.Found();
        village.Run(player.Guilds.PayForDonationAsync(401));
        village.Run(player.Guilds.BuyImprovementLevelAsync(
            player.Guild.GetCurrentAvailableImprovementLevels().Find(level => level.ID.Value == GuildImprovements.BossFights)!));
        var vault = new MyGuildBossUI.VM(new(player.Features, village.Views) { EditSquad = () => { } }, () => { });
        Assert.Equal((MyGuildBossUI.BossState.Waiting, true, 1), (vault.State, vault.CanDonate, player.Guild.CurrentBalance));
        vault.Donate();
        vault.Donate();
        village.Until(() => vault.CanSkip);
        village.Until(() =>
        {
            vault.SkipWaitingTime();
            return vault.State == MyGuildBossUI.BossState.Active;
        });
        Assert.Equal((0, 9_900 - 401 - 124), (player.Guild.CurrentBalance, player.Diamonds));
    }

    [Fact]
    public void A_boss_unknown_to_this_version_disables_only_the_boss_screen()
    {
        var admin = village.Enter();
        admin.Found();
        village.Run(admin.Guilds.PayForDonationAsync(500));
        village.Run(admin.Guilds.BuyImprovementLevelAsync(
            admin.Guild.GetCurrentAvailableImprovementLevels().Find(level => level.ID.Value == GuildImprovements.BossFights)!));
        var fight = admin.Guild.BossFight!;
        var stranger = village.Enter(config: ShippedConfiguration.Load(config =>
        {
            foreach (var boss in config["bosses"]!["bosses"]!.AsArray())
                boss!["id"] = (int)boss["id"]! + 1000;
        }));
        stranger.Join(admin);
        var house = new MyGuildUI.VM(new(stranger.Features, village.Views) { EditSquad = () => { } });
        Assert.Equal((MyGuildBossUI.BossState.Unknown, false, 2), (house.GuildBossVM.State, house.GuildBossVM.CanStart, house.GuildOverviewVM.MembersEntries.Count));
        stranger.Look();
        // The boss is still there for the other members.
        Assert.Equal(fight, admin.Look()!.BossFight);
    }

    [Fact]
    public void The_last_member_is_told_how_many_diamonds_are_lost_by_leaving_the_guild()
    {
        var player = village.Enter();
        player.Found();
        village.Run(player.Guilds.PayForDonationAsync(4711));
        new MyGuildOverviewUI.VM(new(player.Features, village.Views) { EditSquad = () => { } }).LeaveGuild();
        Assert.Contains("4,711", Assert.IsType<PopupUI.VM>(village.Views.GetTop()).PopupText);
    }

    /// <summary>The server refuses the change, or doesn't answer.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_guild_form_stays_open_if_its_changes_cannot_be_saved(bool isOut)
    {
        var player = village.Enter();
        player.Found();
        var form = new EditGuildUI.VM(player.Guilds, player.Features.Currencies, village.Views);
        village.Views.NavigateTo(form);
        player.Wire.RefusesConnections = isOut;
        player.Wire.Cut();
        form.EditGuild("Tea, too.", isOut ? player.Guild.PublicGuildProfile.Emblem! : new(99, 0, 0, 0, 0, 0));
        village.Until(() => village.Views.GetTop() is PopupUI.VM);
        village.Views.CloseTop();
        Assert.Equal((form, 9_900), (village.Views.GetTop(), player.Diamonds));
    }

    [Fact]
    public void The_member_lists_work_for_a_guild_without_an_admin()
    {
        var (admin, member) = (village.Enter(), village.Enter());
        admin.Found();
        member.Join(admin);
        village.Run(village.Server.Ban(admin.Id, Brindlefog.Server.Ban.Social));
        // The answer contains the current guild.
        village.Run(member.Guilds.SendBossKillResult(1, 1));
        Assert.Null(member.Guild.CurrentAdmin);
        var house = new MyGuildUI.VM(new(member.Features, village.Views) { EditSquad = () => { } });
        Assert.Equal((true, true), (Assert.Single(house.GuildBossVM.Members).IsOwn, Assert.Single(house.GuildOverviewVM.MembersEntries).IsOwn));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_kicked_player_is_told_when_opening_the_guild_screen(bool isThrownOut)
    {
        var (admin, member) = (village.Enter(), village.Enter());
        admin.Found();
        member.Join(admin);
        Assert.Equal(GuildResult.Done, village.Run(isThrownOut ? admin.Guilds.KickMember(member.Id) : member.Guilds.LeaveGuild()));
        member.Restart();
        village.Until(() => member.Guilds.IsSynced);
        var door = new GuildsUI.VM(new(member.Features, village.Views) { EditSquad = () => { }, ShowPlayer = _ => { }, FightBoss = _ => { } });
        door.Resume();
        Assert.Equal(isThrownOut, village.Views.GetTop() is PopupUI.VM);
        if (isThrownOut)
            village.Views.CloseTop();
        door.Resume();
        Assert.Null(village.Views.GetTop());
        door.Dispose();
    }

    /// <summary>Opening another room at that moment sends a second request.</summary>
    [Fact]
    public void A_kicked_player_is_told_only_once()
    {
        var (admin, member) = (village.Enter(), village.Enter());
        admin.Found();
        member.Join(admin);
        var door = new GuildsUI.VM(new(member.Features, village.Views) { EditSquad = () => { } });
        door.Resume();
        village.Run(admin.Guilds.KickMember(member.Id));
        village.Run(Task.WhenAll(member.Guilds.Sync(), member.Guilds.Sync()));
        Assert.IsType<PopupUI.VM>(village.Views.GetTop()).Close();
        Assert.Null(village.Views.GetTop());
        door.Dispose();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_back_arrow_closes_the_guild_screen_with_and_without_a_guild(bool hasGuild)
    {
        var player = village.Enter();
        if (hasGuild)
            player.Found();
        var guilds = new GuildsUI.VM(new(player.Features, village.Views) { EditSquad = () => { } });
        village.Views.NavigateTo(guilds);
        village.Stage.Wait(1);
        village.Stage.Click(village.Views.FindDescendants<TopBar>(onlyActive: true).Single().FindDescendants<RoundButton>().First());
        Assert.Null(village.Views.GetTop());
        guilds.Dispose();
    }

    [Fact]
    public void A_guild_list_that_failed_to_load_can_be_loaded_again()
    {
        var player = village.Enter();
        var street = new GuildOverviewUI.VM(player.Guilds, player.Features.Currencies, village.Views);
        player.Wire.RefusesConnections = true;
        player.Wire.Cut();
        street.Refresh();
        village.Until(() => street.HasLoadFailed);

        player.Wire.RefusesConnections = false;
        street.Refresh();
        village.Until(() => !street.HasLoadFailed);
        Assert.Equal("TheSoftHammers", village.Run(street.Entries.Get(0))!.NameText);
    }

    /// <summary>Told once for each attempt, and never for looking around.</summary>
    [Fact]
    public void A_banned_player_can_view_guilds_and_is_told_why_joining_is_not_possible()
    {
        var (admin, banned) = (village.Enter(), village.Enter());
        admin.Found();
        var guilds = new GuildsUI.VM(new(banned.Features, village.Views) { EditSquad = () => { } });
        village.Views.NavigateTo(guilds);
        var street = guilds.GuildOverviewUIVM;
        village.Run(village.Server.Ban(banned.Id, Server.Ban.Social));

        // First the server refuses, then the game already knows.
        foreach (var _ in new[] { 1, 2 })
        {
            village.Run(street.Entries.Get(0))!.ShowDetails();
            Assert.IsType<GuildDetailPopupUI.VM>(village.Views.GetTop()).Join();
            ReadWhy();
        }
        street.CreateGuild();
        ReadWhy();

        Assert.Equal("Spoons", village.Run(banned.Guilds.GetGuildForUser(admin.Id)).Guild!.Name);
        Assert.Null(village.Run(banned.Guilds.GetGuildForUser(banned.Id)).Guild);
        Assert.Same(guilds, village.Views.GetTop());
        guilds.Dispose();

        void ReadWhy()
        {
            village.Until(() => village.Views.GetTop() is PopupUI.VM);
            village.Stage.Wait(1);
            Assert.Equal(Localizer.L(LC.POPUP_TITLE_BANNED_SOCIAL), Assert.IsType<PopupUI.VM>(village.Views.GetTop()).TitleText);
            village.Views.CloseTop();
            Assert.Same(guilds, village.Views.GetTop());
        }
    }

    /// <summary>The oldest line is dropped for the newest, but a player who reads further up keeps his position until he leaves.</summary>
    [Fact]
    public void New_chat_messages_do_not_move_older_ones_that_the_player_is_reading()
    {
        var player = village.Enter();
        var room = OpenChat(player);
        var said = player.Chat.Messages;
        for (var number = 0; number < 30; number++)
            said.Add(new() { MessageID = $"{number}", Message = $"{number}", CreatedAt = new(2026, 5, 4 + number / 20, 12, 0, 0, DateTimeKind.Utc) });
        village.Stage.Wait(1);
        var lines = room.FindDescendants<ScrollArea>().First();
        village.Stage.TurnWheel(lines, 5);
        village.Stage.Wait(1);
        var line = room.FindDescendants<DynamicFont>().First(text => text.Text == "25");
        var place = line.CanvasCenter;
        for (var number = 30; number < 33; number++)
        {
            said.Add(new() { MessageID = $"{number}", Message = "now", CreatedAt = new(2026, 5, 5, 13, 0, 0, DateTimeKind.Utc) });
            said.RemoveAt(0);
            village.Stage.Step();
            Assert.Equal(place.Y, line.CanvasCenter.Y, .1f);
        }
        village.Stage.TurnWheel(lines, 1);
        village.Stage.Step(2);
        said.RemoveAt(0);
        village.Stage.Wait(1);
        Assert.Equal(place.Y - 140, line.CanvasCenter.Y, 1f);

        room.Hide();
        village.Stage.Wait(1);
        room.Show();
        village.Stage.Wait(1);
        Assert.Equal(lines.LargestOffset, lines.Offset);
    }

    [Fact]
    public void The_chat_line_being_read_stays_visible_when_the_window_is_resized()
    {
        var player = village.Enter();
        var room = OpenChat(player);
        for (var number = 0; number < 60; number++)
            player.Chat.Messages.Add(new() { MessageID = $"{number}", Message = $"{number}" + string.Concat(Enumerable.Repeat(" and a pickled onion", 12)) });
        village.Stage.Wait(1);
        var lines = room.FindDescendants<ScrollArea>().First();
        village.Stage.TurnWheel(lines, 20);
        village.Stage.Wait(1);
        var line = room.FindDescendants<DynamicFont>().First(text => text.Text.EndsWith("onion", StringComparison.Ordinal) && text.CanvasCenter.Y < lines.CanvasCenter.Y);
        foreach (var (width, height) in new[] { (1024, 768), (2560, 1080), (1920, 1080) })
        {
            village.Stage.Window.Resize(width, height);
            village.Stage.Wait(1);
            Assert.True(lines.Contains(line.CanvasCenter), $"{width} x {height}");
        }
    }

    /// <summary>Each emoji takes two <c>char</c>s.</summary>
    [Fact]
    public void Typing_hundreds_of_emojis_gives_a_message_that_the_server_accepts()
    {
        var player = village.Enter();
        player.Found();
        village.Until(() => player.Chat.IsConnected);
        village.Stage.Click(OpenChat(player).FindDescendants<TextField>().Single());
        village.Stage.Type(string.Concat(Enumerable.Repeat("😀", 300)));
        village.Stage.PressKey(Key.Enter);
        village.Until(() => player.Chat.Messages.Count == 1);
    }

    [Fact]
    public void The_emblem_editor_offers_only_unlocked_parts_and_can_revert_changes()
    {
        var emblems = ShippedConfiguration.Shared.Guilds.Emblems;
        var editor = new GuildEmblemEditor(emblems, unlocked: [2], new(4, 0, 0, 0, 0, 0));
        editor.SwapForm(1);
        Assert.Equal(9, editor.Emblem.FormId);
        editor.SwapForm(-10);
        Assert.Equal(3, editor.Emblem.FormId);
        Assert.True(editor.CanRevert);
        editor.RevertChanges();
        Assert.False(editor.IsEmblemModified);
        Assert.False(emblems.IsValidEmblem(new(99, 0, 0, 0, 0, 0)));
        Assert.Same(emblems.Draw(null), emblems.Draw(new(99, 0, 0, 0, 0, 0)));
    }

    [Theory]
    [InlineData("<b>Bold</b>")]
    [InlineData("<sprite name=\"gold\">")]
    [InlineData("שלום <lt>")]
    public void Markup_in_a_name_is_shown_literally_within_a_text(string name)
    {
        var shown = new Label($"{Markup.Escape(name)} will <b>miss</b> you.").Layout.Text;
        Assert.Equal($"{name} will miss you.", shown.Replace("\u200E", ""));
    }

    MyGuildChatUI OpenChat(GuildTestPlayer player)
    {
        var room = village.Stage.Show(new MyGuildChatUI());
        room.Setup(new(player.Guilds, village.Views, _ => { }));
        room.Show();
        return room;
    }
}
