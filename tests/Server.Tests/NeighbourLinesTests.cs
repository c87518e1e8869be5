/*
 * Checks the chat texts without a server: NeighbourLines gets the content folder beside the test
 * assembly, each first name in profile.json must have lines for all eight occasions, and no text
 * may occur twice among voices, replies and dialogues.
 */
using System.Text.Json;

namespace Brindlefog.Server.Tests;

public class NeighbourLinesTests
{
    [Fact]
    public void Every_neighbour_has_chat_lines_for_every_occasion_and_no_line_appears_twice()
    {
        var content = Path.Combine(AppContext.BaseDirectory, "content");
        var lines = new NeighbourLines(new GameServerOptions { DataFolder = "", ContentFolder = content });
        var names = JsonElement.Parse(File.ReadAllBytes(Path.Combine(content, "config", "profile.json"))).GetProperty("firstnames").EnumerateArray();
        string[] occasions = ["hello", "welcome", "gift", "quest", "beaten", "bought", "fought", "idle"];
        // The key, a first name and an occasion, is only there so that a failure shows which voice
        // has no lines.
        var voices = names.SelectMany(name => occasions.Select(occasion => (Key: $"{name} {occasion}", Lines: lines.Of($"{name}", occasion).ToList()))).ToList();
        Assert.DoesNotContain(voices, voice => voice.Lines.Count == 0);

        var texts = voices.SelectMany(voice => voice.Lines)
            .Concat(lines.Replies.SelectMany(replies => replies))
            .Concat(lines.Dialogues.SelectMany(dialogue => dialogue.Select(line => line.Text)))
            .ToList();
        Assert.DoesNotContain(texts.CountBy(text => text), entry => entry.Value > 1);
    }
}
