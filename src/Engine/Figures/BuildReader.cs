/*
 * Turns the JSON text into one Build per entry. Create first sorts the slots so that parents
 * precede children, and the slot arrays it hands to Build, like the keys of each animation, follow
 * that order. Draw order and tracks name their slots in the JSON and become indices through
 * IndexOf. A name that matches no slot throws and ends the whole read, not just that build.
 */
using System.Numerics;
using System.Text.Json;

namespace Engine.Figures;

/// <summary>Reads <c>builds.json</c>: the skeletons with their animations.</summary>
static class BuildReader
{
    public static Dictionary<string, Build> Read(string json)
    {
        var data = JsonSerializer.Deserialize<Dictionary<string, BuildData>>(json, FigureLibrary.Json) ?? [];
        return data.ToDictionary(entry => entry.Key, entry => Create(entry.Key, entry.Value));
    }

    static Build Create(string name, BuildData data)
    {
        var slots = ParentsFirst(name, data.Parts);
        // A slot on "ground" gets -1, because no slot has that name. Otherwise the parent's index
        // is smaller than the child's, so one forward pass can place parents first.
        var parents = Array.ConvertAll(slots, slot => Array.IndexOf(slots, data.Parts[slot].Parent));
        // Pivots share one coordinate space, while offsets are relative to the parent. A pivot at
        // 10,-40 on a parent at 4,-30 gives 6,-10. The ground counts as 0,0.
        var offsets = Array.ConvertAll(slots, slot => Pivot(data, slot) - Pivot(data, data.Parts[slot].Parent));
        return new Build(
            name, slots, parents, offsets,
            Array.ConvertAll(slots, slot => ToRest(data.Parts[slot].Rest)),
            Array.ConvertAll(slots, slot => data.Parts[slot].Part),
            [.. data.DrawOrder.Select(slot => IndexOf(slots, slot, name))],
            data.Animations.ToDictionary(entry => entry.Key, entry => ToAnimation(entry.Key, entry.Value, slots, name)));
    }

    public static Rest ToRest(float[] values) => new(values[0], values[1], values[2]);

    static Vector2 Pivot(BuildData data, string slot) =>
        data.Parts.TryGetValue(slot, out var found) ? new Vector2(found.Pivot[0], found.Pivot[1]) : Vector2.Zero;

    static string[] ParentsFirst(string build, Dictionary<string, SlotData> parts)
    {
        var ordered = new List<string>();
        while (ordered.Count < parts.Count)
        {
            // With a hand on an arm on the ground, the first pass finds the arm and the second the
            // hand. ToList completes the query before AddRange changes the list it reads.
            var ready = parts.Keys.Except(ordered).Where(slot => parts[slot].Parent is "ground" || ordered.Contains(parts[slot].Parent)).ToList();
            // Slots in a circle or with an unknown parent never become ready, and the loop would
            // not end.
            if (ready.Count == 0)
                throw new InvalidDataException($"{build}: {string.Join(", ", parts.Keys.Except(ordered))} hang on nothing that stands on the ground");
            ordered.AddRange(ready);
        }
        return [.. ordered];
    }

    static FigureAnimation ToAnimation(string name, AnimationData data, string[] slots, string build)
    {
        // A slot without a track, or with an empty one, stays null.
        var keys = new FigureAnimation.Key[]?[slots.Length];
        foreach (var (slot, track) in data.Keys)
        {
            if (track.Length > 0)
                keys[IndexOf(slots, slot, $"{build}, {name}")] = Array.ConvertAll(track, k => new FigureAnimation.Key(k[0], new Joint(k[1], k[2], k[3], k[4], k[5])));
        }
        return new FigureAnimation(name, data.Length, data.Loop, keys);
    }

    static int IndexOf(string[] slots, string slot, string where) =>
        Array.IndexOf(slots, slot) is var index and >= 0 ? index : throw new InvalidDataException($"{where}: there is no slot '{slot}'");

    sealed record BuildData(string[] DrawOrder, Dictionary<string, SlotData> Parts, Dictionary<string, AnimationData> Animations);

    sealed record SlotData(string Parent, float[] Pivot, float[] Rest, string? Part);

    sealed record AnimationData(float Length, bool Loop, Dictionary<string, float[][]> Keys);
}
