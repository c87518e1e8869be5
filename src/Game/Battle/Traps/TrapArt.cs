namespace Brindlefog;

/// <summary>The pictures of the traps, by their ids.</summary>
public static class TrapArt
{
    static readonly string[] names = ["fight/trap-snapjaw", "fight/trap-powderkeg", "fight/trap-bucketoffrost", "fight/trap-stinkjar"];

    /// <summary>The picture of the waiting trap. The suffixes "-snap" and "-broken" give the others.</summary>
    public static string NameOf(int id) => names[(uint)id < names.Length ? id : 0];
}
