namespace Brindlefog.Utilities;

/// <summary>Chooses a category.</summary>
public class CategoryToggle(string category) : Toggle
{
    public string Category => category;
}
