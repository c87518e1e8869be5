namespace Brindlefog;

/// <summary>What the kinds of traps look like, by their numbers.</summary>
public static class TrapArt
{
    static readonly string[] names = ["fight/trap-snapjaw", "fight/trap-powderkeg", "fight/trap-bucketoffrost", "fight/trap-stinkjar"];

    /// <summary>The name of its picture; "-snap" and "-broken" at the end give the others.</summary>
    public static string NameOf(int id) => names[(uint)id < names.Length ? id : 0];
}
