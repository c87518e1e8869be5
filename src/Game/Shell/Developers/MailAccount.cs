namespace Brindlefog;

/// <param name="Host">Of the mail server.</param>
/// <param name="Sender">Also the name of the account.</param>
/// <param name="Password">Of the account.</param>
/// <param name="Recipient">Who reads it.</param>
public sealed record MailAccount(string Host, string Sender, string Password, string Recipient)
{
    /// <summary>A record would write down everything it knows.</summary>
    public override string ToString() => $"{Sender} to {Recipient}";
}
