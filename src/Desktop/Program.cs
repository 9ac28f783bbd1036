Console.WriteLine("Backgammon");
