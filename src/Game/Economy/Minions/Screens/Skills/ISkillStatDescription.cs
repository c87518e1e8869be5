namespace Brindlefog;

/// <summary>One value of a skill, ready to be shown: now and after the next upgrade.</summary>
public interface ISkillStatDescription
{
    /// <summary>The key of its label.</summary>
    string Name { get; }

    string Value { get; }

    string NextValue { get; }
}
