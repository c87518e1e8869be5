namespace Gallery;

/// <summary>Nobody has found anything yet.</summary>
sealed class ArmouryEmpty : Armoury
{
    protected override void Fill(Features features) { }
}
