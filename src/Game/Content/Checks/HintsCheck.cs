namespace Brindlefog;

/// <summary>The advice after lost fights.</summary>
sealed class HintsCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var hints = config.Hints;
        findings.Require(hints.Interval >= 1, "hints, interval", "is at least 1");
        findings.Require(hints.Chance is >= 0 and <= 1, "hints, chance", "lies between 0 and 1");
        foreach (var same in hints.Hints.GroupBy(hint => hint.Id))
            findings.Require(same.Count() == 1, $"hints, id {same.Key}", "belongs to one hint only, because saves refer to it");
        foreach (var hint in hints.Hints)
            findings.Require(Pictures.Exists($"hint/{hint.SpriteId}"), $"hints, {hint.Title}", $"has a picture in content/art/hint, not {hint.SpriteId}");
    }
}
