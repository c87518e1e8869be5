namespace Brindlefog.Utilities;

/// <summary>Follows the pointer. Whoever lies on it and takes the pointer can hand it on.</summary>
public interface IScrollable
{
    void OnPointerDown();

    void OnPointerUp();
}
