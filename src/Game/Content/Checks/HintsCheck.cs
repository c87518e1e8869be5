/*
 * Checks how often hints may appear, that their ids are unique and that their pictures exist, and
 * records each failure without stopping at the first.
 */
namespace Brindlefog;

/// <summary>Checks the hints after lost fights.</summary>
sealed class HintsCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var hints = config.Hints;
        findings.Require(hints.Interval >= 1, "hints, interval", $"must be at least 1, but is {hints.Interval}");
        findings.Require(hints.Chance is >= 0 and <= 1, "hints, chance", $"must be between 0 and 1, but is {hints.Chance}");
        // Grouping reports a repeated id once, however many hints share it.
        foreach (var same in hints.Hints.GroupBy(hint => hint.Id))
            findings.Require(same.Count() == 1, $"hints, id {same.Key}", "must belong to only one hint, because saves refer to it");
        foreach (var hint in hints.Hints)
        {
            findings.Require(Pictures.Exists($"hint/{hint.SpriteId}"), $"hints, {hint.Title}",
                $"spriteId must be the name of a picture in content/art/hint, but is {hint.SpriteId}");
        }
    }
}
