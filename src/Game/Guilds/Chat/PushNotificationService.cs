namespace Brindlefog;

/// <summary>
/// Keeps what a device would be told of while the game is closed. Nobody sends anything to a desktop: the chat brings the
/// messages.
/// </summary>
public sealed class PushNotificationService
{
    readonly List<string> topics = [];

    public IReadOnlyList<string> Topics => topics;

    public void RegisterToTopic(string topic)
    {
        if (!topics.Contains(topic))
            topics.Add(topic);
    }

    public void UnregisterFromAllTopics() => topics.Clear();
}
