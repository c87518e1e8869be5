namespace Brindlefog;

/// <summary>Places its children in three columns, in rows from bottom to top.</summary>
public sealed class TestGrid : Node
{
    const int Columns = 3;

    /// <summary>Distance from one column and row to the next.</summary>
    public Vector2 Offset
    {
        get;
        set
        {
            field = value;
            Place();
        }
    }

    protected override void OnChildChanged(Node child) => Place();

    void Place()
    {
        for (var i = 0; i < Children.Count; i++)
            Children[i].Position = Offset * new Vector2(i % Columns - 1, i / Columns);
    }
}
