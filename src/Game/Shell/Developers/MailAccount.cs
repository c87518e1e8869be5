namespace Brindlefog;

/// <param name="Sender">Also the user name.</param>
public sealed record MailAccount(string Host, string Sender, string Password, string Recipient)
{
    /// <summary>The generated method would include the password.</summary>
    public override string ToString() => $"{Sender} to {Recipient}";
}
