namespace Brindlefog;

/// <summary>A value that stands in no skill: of the helper whom it calls, or of the minion itself.</summary>
public sealed class MultipleValueSkillStatDescription(string name, Func<string> value, Func<string> nextValue) : ISkillStatDescription
{
    public string Name => name;

    public string Value => value();

    public string NextValue => nextValue();
}
