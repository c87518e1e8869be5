using System.Globalization;

namespace FigureTool;

/// <summary>Rules for a complete figure.</summary>
static class LookRules
{
    /// <summary>Larger minions would overlap their neighbours on the battlefield, larger bosses the bars above it.</summary>
    const float LargestMinion = 425, LargestBoss = 1000;
    /// <summary>With less of its colour the faction can't be recognised at a glance.</summary>
    const float LeastColor = .2f;
    /// <summary>Seconds for which something may cover the face.</summary>
    const float LongestHidden = .22f;

    static readonly string[] Needed = ["body", "head", "eyes"];

    /// <summary>On a sheet bosses are as large as minions.</summary>
    public static float SheetScaleOf(FigureLook look) => LargestMinion / LargestOf(look);

    static float LargestOf(FigureLook look) => IsBoss(look) ? LargestBoss : LargestMinion;

    /// <summary>Bosses don't evolve.</summary>
    public static bool IsBoss(FigureLook look) => look.Skeleton.Name == "colossus";

    public static IEnumerable<string> Broken(FigureLibrary library, FigureLook look)
    {
        var broken = BrokenParts(library, look).ToList();
        if (broken.Count == 0)
            broken.AddRange(BrokenLook(Proportions.Of(library, look), look));
        return broken.Select(text => $"{look.Name}, step {look.Step}: {text}");
    }

    static IEnumerable<string> BrokenParts(FigureLibrary library, FigureLook look)
    {
        foreach (var slot in Needed.Where(slot => look.PartIn(slot) is null))
            yield return $"no {slot}";
        foreach (var slot in look.Skeleton.Slots.Where(slot => look.PartIn(slot) is { } part && !library.Parts.Has(part)))
            yield return $"the part {look.PartIn(slot)} in the slot {slot} is in no file";
    }

    static IEnumerable<string> BrokenLook(Proportions proportions, FigureLook look)
    {
        var largest = LargestOf(look);
        if (proportions.Width > largest || proportions.Height > largest)
            yield return $"{proportions.Width:0} x {proportions.Height:0} units; more than {largest} would cover other minions";
        if (proportions.OwnColor < LeastColor)
            yield return $"only {100 * proportions.OwnColor:0} % of the figure has the colour of its faction";
        using var check = new FaceVisibilityCheck(look);
        foreach (var animation in look.Animations)
        {
            if (check.HidesFace(animation) is var seconds and > LongestHidden)
                yield return string.Create(CultureInfo.InvariantCulture, $"nobody sees the eyes for {seconds:0.##} s of '{animation.Name}'");
        }
    }
}
