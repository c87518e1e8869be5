/*
 * Turns the JSON description of each build into a `Skeleton`, replacing slot names by indices into
 * one sorted array. `Read` parses the file into raw elements first and then converts them one by
 * one through `Create`, so that an error in one build doesn't affect the others. The helpers
 * report bad data with an `InvalidDataException`, which `Read` catches and logs per build.
 */
using System.Text.Json;

namespace Engine;

/// <summary>Reads <c>builds.json</c>: the skeletons with their animations. A broken one is logged and left out.</summary>
static class SkeletonReader
{
    public static Dictionary<string, Skeleton> Read(string path)
    {
        var skeletons = new Dictionary<string, Skeleton>();
        var file = Path.GetFileName(path);
        try
        {
            // The values stay raw here. A syntax error anywhere therefore loses the whole file,
            // but a wrong type or missing value only its own build.
            foreach (var (name, data) in JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(File.ReadAllText(path), FigureLibrary.Json) ?? [])
            {
                try
                {
                    skeletons.Add(name, Create(name, data.Deserialize<BuildData>(FigureLibrary.Json) ?? throw new InvalidDataException("it must not be null")));
                }
                catch (Exception exception) when (exception is JsonException or InvalidDataException)
                {
                    Log.Warning($"Figures: {file}: the build '{name}' is left out: {exception.Message}");
                }
            }
        }
        catch (Exception exception) when (exception is JsonException or IOException)
        {
            // Reading and parsing finish before the first build is added, so the result is empty
            // in this case.
            Log.Warning($"Figures: {file} cannot be read: {exception.Message}");
        }
        return skeletons;
    }

    static Skeleton Create(string name, BuildData data)
    {
        RequireValues(data.Parts);
        RequireValues(data.Animations);
        // `Skeleton.Place` goes through the slots once and reads the placement of the parent,
        // which must be there already. All arrays below follow this order.
        var slots = SortParentsFirst(data.Parts);
        // "ground" isn't a slot, so its index is -1: Skeleton.Ground.
        var parents = Array.ConvertAll(slots, slot => Array.IndexOf(slots, data.Parts[slot].Parent));
        // Pivots in the file share one origin, but the skeleton needs the distance from the
        // parent. A pivot at 10, -80 under a parent at 0, -50 gives 10, -30.
        var offsets = Array.ConvertAll(slots, slot => GetPivot(data, slot) - GetPivot(data, data.Parts[slot].Parent));
        return new Skeleton(
            name, slots, parents, offsets,
            Array.ConvertAll(slots, slot => ToRest(data.Parts[slot].Rest, slot)),
            Array.ConvertAll(slots, slot => data.Parts[slot].Part),
            [.. data.DrawOrder.Select(slot => IndexOf(slots, slot, "'draw_order'"))],
            data.Animations.ToDictionary(entry => entry.Key, entry => ToAnimation(entry.Key, entry.Value, slots)));
    }

    /// <summary>The deserializer doesn't check this: it only rejects null for the properties themselves.</summary>
    static void RequireValues<T>(Dictionary<string, T> entries)
    {
        foreach (var (name, value) in entries)
            if (value is null)
                throw new InvalidDataException($"'{name}' must not be null");
    }

    public static RestPose ToRest(float[] values, string slot) =>
        values is [var x, var y, var rotation]
            ? new(x, y, rotation)
            : throw new InvalidDataException($"the rest of '{slot}' must be a list of x, y and rotation");

    /// <summary>0, 0 for the ground.</summary>
    static Vector2 GetPivot(BuildData data, string slot) =>
        !data.Parts.TryGetValue(slot, out var part) ? Vector2.Zero
        : part.Pivot is [var x, var y] ? new(x, y)
        : throw new InvalidDataException($"the pivot of '{slot}' must be a list of x and y");

    static string[] SortParentsFirst(Dictionary<string, SlotData> parts)
    {
        var ordered = new List<string>();
        while (ordered.Count < parts.Count)
        {
            // Each pass takes the slots whose parent is already placed: with head on body on
            // ground, first body, then head. `ToList` ends the query before `ordered`, which it
            // reads, is changed.
            var ready = parts.Keys.Except(ordered).Where(slot => parts[slot].Parent is "ground" || ordered.Contains(parts[slot].Parent)).ToList();
            // The remaining slots form a loop or hang from an unknown name. Without this exception
            // the `while` would never end.
            if (ready.Count == 0)
            {
                var unconnected = string.Join(", ", parts.Keys.Except(ordered).Select(slot => $"'{slot}' (parent '{parts[slot].Parent}')"));
                throw new InvalidDataException($"these parts are not connected to 'ground' through their parents: {unconnected}");
            }
            ordered.AddRange(ready);
        }
        return [.. ordered];
    }

    static FigureAnimation ToAnimation(string name, AnimationData data, string[] slots)
    {
        RequireValues(data.Keys);
        // Indexed by slot. An entry stays null if the animation has no keyframes for that slot.
        var keys = new FigureAnimation.Key[]?[slots.Length];
        foreach (var (slot, track) in data.Keys)
        {
            if (track.Length > 0)
                keys[IndexOf(slots, slot, $"the animation '{name}'")] = Array.ConvertAll(track, key => ToKey(key, name));
        }
        // Without a peak in the file, it is halfway: a length of 0.8 gives 0.4.
        return new FigureAnimation(name, data.Length, data.Peak ?? data.Length / 2, data.Loop, keys);
    }

    /// <summary>Values that a keyframe omits are those of the rest pose.</summary>
    static FigureAnimation.Key ToKey(float[] values, string animation) => values switch
    {
        [var time] => new(time, JointTransform.Identity),
        [var time, var rotation] => new(time, JointTransform.Identity with { Rotation = rotation }),
        [var time, var rotation, var x, var y] => new(time, JointTransform.Identity with { Rotation = rotation, X = x, Y = y }),
        [var time, var rotation, var x, var y, var scaleX, var scaleY] => new(time, new(rotation, x, y, scaleX, scaleY)),
        null => throw new InvalidDataException($"a keyframe of '{animation}' must not be null"),
        _ => throw new InvalidDataException(
            $"a keyframe of '{animation}' has {values.Length} values instead of 1, 2, 4 or 6: time, rotation, x, y, scale x, scale y"),
    };

    /// <summary>
    /// For names that must be slots. Parents are looked up without it, because there -1 is valid
    /// and means the ground.
    /// </summary>
    static int IndexOf(string[] slots, string slot, string source) =>
        Array.IndexOf(slots, slot) is var index and >= 0 ? index : throw new InvalidDataException($"{source} names the unknown slot '{slot}'");

    sealed record BuildData(string[] DrawOrder, Dictionary<string, SlotData> Parts, Dictionary<string, AnimationData> Animations);

    sealed record SlotData(string Parent, float[] Pivot, float[] Rest, string? Part = null);

    /// <summary>
    /// `Keys` maps a slot name to its keyframes, each a list of numbers that `ToKey` interprets by
    /// its length.
    /// </summary>
    sealed record AnimationData(float Length, bool Loop, Dictionary<string, float[][]> Keys, float? Peak = null);
}
