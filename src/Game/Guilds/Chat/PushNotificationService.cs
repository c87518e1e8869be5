namespace Brindlefog;

/// <summary>The topics that a phone would be notified of. Nothing is pushed to a desktop: messages come through the chat.</summary>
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
