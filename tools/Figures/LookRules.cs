using System.Globalization;

namespace FigureTool;

/// <summary>Rules for a complete figure.</summary>
static class LookRules
{
    /// <summary>Width and height. Larger minions would overlap others on the battlefield, larger bosses the bars above it.</summary>
    const float MaxMinionSize = 425, MaxBossSize = 1000;
    /// <summary>If less of the figure has the colour of its faction, the faction can't be recognised at a glance.</summary>
    const float MinOwnColor = .2f;
    /// <summary>Seconds for which something may cover the face.</summary>
    const float MaxHiddenTime = .22f;

    static readonly string[] RequiredSlots = ["body", "head", "eyes"];

    /// <summary>On a sheet, bosses are drawn as large as minions.</summary>
    public static float SheetScaleOf(FigureLook look) => MaxMinionSize / GetMaxSize(look);

    static float GetMaxSize(FigureLook look) => IsBoss(look) ? MaxBossSize : MaxMinionSize;

    /// <summary>Bosses don't evolve.</summary>
    public static bool IsBoss(FigureLook look) => look.Skeleton.Name == "colossus";

    /// <summary>A text for each rule that the figure breaks.</summary>
    public static IEnumerable<string> FindProblems(FigureLibrary library, FigureLook look)
    {
        var problems = CheckParts(library, look).ToList();
        if (problems.Count == 0)
            problems.AddRange(CheckDrawing(Proportions.Of(library, look), look));
        return problems.Select(problem => $"{look.Name}, step {look.Step}: {problem}");
    }

    static IEnumerable<string> CheckParts(FigureLibrary library, FigureLook look)
    {
        foreach (var slot in RequiredSlots.Where(slot => look.PartIn(slot) is null))
            yield return $"no {slot}";
        foreach (var slot in look.Skeleton.Slots.Where(slot => look.PartIn(slot) is { } part && !library.Parts.Has(part)))
            yield return $"the part {look.PartIn(slot)} in the slot {slot} is in no file";
    }

    static IEnumerable<string> CheckDrawing(Proportions proportions, FigureLook look)
    {
        var maxSize = GetMaxSize(look);
        if (proportions.Width > maxSize || proportions.Height > maxSize)
            yield return $"{proportions.Width:0} x {proportions.Height:0} units; more than {maxSize} would cover other minions";
        if (proportions.OwnColor < MinOwnColor)
            yield return $"only {100 * proportions.OwnColor:0} % of the figure has the colour of its faction";
        using var check = new FaceVisibilityCheck(look);
        foreach (var animation in look.Animations)
        {
            if (check.MeasureHiddenTime(animation) is var seconds and > MaxHiddenTime)
                yield return string.Create(CultureInfo.InvariantCulture, $"the eyes are hidden for {seconds:0.##} s of '{animation.Name}'");
        }
    }
}
