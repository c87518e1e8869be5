using Engine.Figures;
using Engine.Logging;

namespace Brindlefog.Tests.Content;

public class ShippedFiguresTests
{
    [Fact]
    public void Every_minion_can_be_drawn_in_all_three_steps()
    {
        var complaints = new List<string>();
        void Listen(LogLine line)
        {
            lock (complaints)
            {
                if (line.Text.StartsWith("Figures:", StringComparison.Ordinal))
                    complaints.Add(line.Text);
            }
        }
        Log.Written += Listen;
        try
        {
            var library = new FigureLibrary(Path.Combine(AppContext.BaseDirectory, "content", "figures"));
            var looks = library.Factions.Values.SelectMany(minions => minions).SelectMany(_ => Enumerable.Range(0, 3), library.Find).ToArray();
            Assert.NotEmpty(looks);
            foreach (var part in looks.SelectMany(look => look.Build.Slots.Select(look.PartIn)).OfType<string>().Distinct())
                library.Parts.Get(part);
        }
        finally
        {
            Log.Written -= Listen;
        }
        Assert.Empty(complaints);
    }
}
