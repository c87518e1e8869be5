namespace Brindlefog.Backend.Content;

public enum ContentError
{
    /// <summary>No usable answer, however often we asked.</summary>
    NetworkError = 1,

    /// <summary>There is an answer, but nothing in it that this game could use.</summary>
    MaintenanceError = 2,
}
