namespace Brindlefog;

/// <summary>What the kinds of traps look like, by their numbers.</summary>
public static class TrapArt
{
    static readonly string[] names = ["snapjaw", "powderkeg", "bucketoffrost", "stinkjar"];

    /// <summary>The name of its picture; "-snap" and "-broken" at the end give the others.</summary>
    public static string NameOf(int id) => "fight/trap-" + (names.ElementAtOrDefault(id) ?? names[0]);
}
