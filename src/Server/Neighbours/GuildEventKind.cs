/*
 * Tells what a guild event is about; waiting news rows store these numbers, so renumbering would
 * misread them.
 */
namespace Brindlefog.Server;

enum GuildEventKind
{
    Joined = 0,
    Donated = 1,
    Bought = 2,
    Fought = 3,
    BossDefeated = 4,
    QuestDone = 5,
}
