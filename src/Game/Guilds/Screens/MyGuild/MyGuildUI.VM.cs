/*
 * Holds the view models of the five rooms, which room is open, and the alerts for quest and chat.
 * Show changes the room, and the setter of Room then works the alerts out again; the observers in
 * the constructor do the same when the quest or chat service reports a change. An alert thus
 * depends on both the service and the room.
 */
namespace Brindlefog;

public sealed partial class MyGuildUI
{
    /// <summary>The guild's house. One room is open, the others show an alert when there is something new in them.</summary>
    public sealed class VM : ViewModel
    {
        readonly GuildService guilds;

        public VM(GuildDependencies dependencies)
        {
            guilds = dependencies.Guilds;
            GuildOverviewVM = own(new MyGuildOverviewUI.VM(dependencies));
            GuildChatVM = own(new MyGuildChatUI.VM(guilds, dependencies.Views, dependencies.ShowPlayer));
            GuildQuestVM = own(new MyGuildQuestUI.VM(guilds, dependencies.Avatars, dependencies.Views));
            GuildImprovementsVM = own(new MyGuildDonationsUI.VM(guilds, dependencies.Currencies, dependencies.Views));
            // Receives ShowImprovements as a callback, so the boss room can open the donations
            // without knowing this class.
            GuildBossVM = own(new MyGuildBossUI.VM(dependencies, ShowImprovements));
            observe(guilds, its => Emblem = its.Emblems.GetPicture(its.MyGuild?.PublicGuildProfile.Emblem));
            observe(guilds.QuestService, its => UpdateQuestAlert(its.CanCollectAnyReward));
            observe(guilds.ChatService, its => UpdateChatAlert(its.HasUnreadMessages));
        }

        public MyGuildOverviewUI.VM GuildOverviewVM { get; }

        public MyGuildChatUI.VM GuildChatVM { get; }

        public MyGuildQuestUI.VM GuildQuestVM { get; }

        public MyGuildDonationsUI.VM GuildImprovementsVM { get; }

        public MyGuildBossUI.VM GuildBossVM { get; }

        public Picture Emblem { get; private set => setProperty(ref field, value); } = null!;

        /// <summary>Closes the screen that contains this part.</summary>
        public Action Leave { get; init; } = () => { };

        /// <summary>The open one.</summary>
        public GuildRoom Room
        {
            get;
            private set
            {
                // The alerts read Room, so they are updated after it has changed. Going from Quest
                // to Chat with a reward waiting turns the quest alert on and the chat alert off.
                if (!setProperty(ref field, value))
                    return;
                UpdateQuestAlert(guilds.QuestService.CanCollectAnyReward);
                UpdateChatAlert(guilds.ChatService.HasUnreadMessages);
            }
        }

        public bool IsQuestAlertVisible { get; private set => setProperty(ref field, value); }

        public bool IsChatAlertVisible { get; private set => setProperty(ref field, value); }

        public void ShowImprovements() => Show(GuildRoom.Donations);

        /// <summary>Also reads the guild again, because other members may have changed it.</summary>
        public void Show(GuildRoom room)
        {
            // The room changes at once, while the guild is read in the background. Choosing the
            // open room again still starts a Sync.
            Room = room;
            guilds.Sync().Forget();
        }

        public override void Close() => Leave();

        void UpdateQuestAlert(bool hasReward) => IsQuestAlertVisible = hasReward && Room != GuildRoom.Quest;

        void UpdateChatAlert(bool hasMessages) => IsChatAlertVisible = hasMessages && Room != GuildRoom.Chat;
    }
}
