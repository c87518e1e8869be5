namespace Brindlefog;

public sealed partial class ArtefactStatView
{
    public sealed class VM : ViewModel
    {
        readonly Func<int, float> valueAt;

        /// <param name="label">A localization key.</param>
        /// <param name="valueAt">The bonus at a level, as a fraction: 0.12 is 12 percent.</param>
        /// <param name="showsNext">Whether to add the value after the next upgrade.</param>
        public VM(Artefact artefact, string label, string icon, Func<int, float> valueAt, bool showsNext)
        {
            (Label, Icon, this.valueAt) = (label, icon, valueAt);
            observe(artefact, its => Value = Format(its.Level, showsNext && !its.MaxUpgradeLevelReached));
        }

        public string Label { get; }

        public string Icon { get; }

        /// <summary>Includes colour tags.</summary>
        public string Value { get; private set => setProperty(ref field, value); } = "";

        /// <summary>One view model for each stat that the artefact raises.</summary>
        public static IReadOnlyList<VM> CreateAll(Artefact artefact, bool showsNext)
        {
            (string Label, string Icon, Func<int, float> ValueAt)[] all =
            [
                (LC.AVATARS_STATS_ATTACK, "attack", artefact.AttackAtLevel),
                (LC.AVATARS_STATS_SPEED, "speed", artefact.SpeedAtLevel),
                (LC.AVATARS_STATS_HP, "health", artefact.HealthAtLevel),
                (LC.AVATARS_STATS_SPECIAL, "special", artefact.SpecialAtLevel),
            ];
            return [.. all.Where(stat => stat.ValueAt(artefact.Level) > 0).Select(stat => new VM(artefact, stat.Label, stat.Icon, stat.ValueAt, showsNext))];
        }

        string Format(int level, bool hasNext)
        {
            var current = FormatAtLevel(level);
            var next = hasNext ? FormatAtLevel(level + 1) : current;
            // Rounding can hide the effect of an upgrade on a small stat. Then only one value is shown.
            return next == current ? current : $"{current} <color=#FFE56A>> {next}";
        }

        string FormatAtLevel(int level) => Stringonicer.MakePercentString(valueAt(level) * 100, showPlus: true, "0");
    }
}
