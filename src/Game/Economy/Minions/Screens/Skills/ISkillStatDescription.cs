namespace Brindlefog;

/// <summary>One value of a skill as text, now and after the next upgrade.</summary>
public interface ISkillStatDescription
{
    /// <summary>The localization key of the label.</summary>
    string Name { get; }

    string Value { get; }

    string NextValue { get; }
}
