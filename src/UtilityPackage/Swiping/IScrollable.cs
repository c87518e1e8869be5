namespace Brindlefog.Utilities;

/// <summary>Follows the pointer. A node on it that takes the pointer can pass it on.</summary>
public interface IScrollable
{
    void OnPointerDown();

    void OnPointerUp();
}
