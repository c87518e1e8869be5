namespace Brindlefog;

/// <summary>A value that isn't part of the skill itself, but of the summoned helper or the minion.</summary>
public sealed class MultipleValueSkillStatDescription(string name, Func<string> value, Func<string> nextValue) : ISkillStatDescription
{
    public string Name => name;

    public string Value => value();

    public string NextValue => nextValue();
}
