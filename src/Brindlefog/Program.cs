Console.WriteLine("Brindlefog");
