/*
 * A toggle that carries the category it was constructed with.
 */
namespace Brindlefog.Utilities;

public class CategoryToggle(string category) : Toggle
{
    public string Category => category;
}
