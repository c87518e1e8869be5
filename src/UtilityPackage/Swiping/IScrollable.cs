namespace Brindlefog.Utilities;

/// <summary>A list that the pointer drags. A child that receives the press itself passes it on here.</summary>
public interface IScrollable
{
    void OnPointerDown();

    void OnPointerUp();
}
